import type { Known, Scenario, Step, Values } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { asksForNewWork } from '../../runs/request.ts';
import { graphicSkill } from '../graphicSkill.ts';
import { BLUE, coloured, DIAGRAM, POSTER, type Colours } from './boards.ts';
import { PLAN } from './planBoard.ts';

// All in plain letters.

const POSTERS =
  /(?<!\p{L})(posters?|flyers?|affiches?|plakate?n?|flugbl\p{L}+|manifest[oi]|locandin[ae]|volantin[oi]|cartel(es)?|cartaz(es)?|panfletos?)(?!\p{L})/u;
const DIAGRAMS =
  /(?<!\p{L})(diagrams?|flow ?charts?|diagramme?s?|schemas?|schaubild\p{L}*|ablaufdiagramm\p{L}*|schem[ai]|diagramm[ai]|diagramas?|esquemas?)(?!\p{L})/u;

/** As a board; a plan alone may be a lesson, a document or talk. */
const PLANS =
  /(?<!\p{L})(one[- ]page plan|plan on (one|a single) page|plan (sur|d.)\s?une (seule )?page|plan auf einer seite|einseitige[nr]? plan|piano (di|su|in) una (sola )?pagina|plan (de|en) una (sola )?pagina|plano (de uma|numa|em uma) (so |unica )?pagina)(?!\p{L})/u;

const COLOURS: readonly (readonly [RegExp, Colours])[] = [
  [/blue|bleu|blau|azzurr|(?<!\p{L})blu(?!\p{L})|azul/u, BLUE],
  [
    /green|vert|grun|verde/u,
    { sky: '#1b4332', haze: '#74c69d', hills: '#2d6a4f', ground: '#081c15', sun: '#ffd166' },
  ],
  [
    /(?<!\p{L})red(?!\p{L})|rouge|(?<!\p{L})rot|ross[oa]|roj[oa]|vermelh/u,
    { sky: '#6a040f', haze: '#e85d04', hills: '#9d0208', ground: '#370617', sun: '#ffba08' },
  ],
  [
    /purple|violet|pink|lila|rosa|viola|morad|rox[oa]|(?<!\p{L})rose(?!\p{L})/u,
    { sky: '#3c096c', haze: '#c77dff', hills: '#5a189a', ground: '#240046', sun: '#ffafcc' },
  ],
  // Without a name, it becomes another one than it had.
  [
    /yellow|orange|jaune|gelb|giall|arancion|amarill|naranj|amarel|laranj|colou?r|couleur|farbe|cor(es)?(?!\p{L})/u,
    { sky: '#7f4f24', haze: '#fcbf49', hills: '#b5651d', ground: '#432818', sun: '#fff3b0' },
  ],
];

const PLACEHOLDERS: Colours = {
  sky: '{{sky}}',
  haze: '{{haze}}',
  hills: '{{hills}}',
  ground: '{{ground}}',
  sun: '{{sun}}',
};

const draws = (boards: readonly Values[]): Step => ({
  does: 'use',
  tool: 'graphic',
  words: words(
    'Dessine les planches',
    'Draws the boards',
    'Zeichnet die Tafeln',
    'Disegna le tavole',
    'Dibuja las láminas',
    'Desenha as pranchas',
  ),
  with: { title: '{{title}}', boards },
});

/** Draws a poster and a diagram, and gives the poster other colours when asked. */
export const graphic: Scenario = {
  name: 'graphic',
  title: 'Draws a poster and a diagram, and changes colours when asked',
  skill: graphicSkill,
  suits: (request) =>
    asksForNewWork(request) &&
    [POSTERS, DIAGRAMS, PLANS].some((asked) => asked.test(request.plain)),
  reads: ({ plain }): Known =>
    POSTERS.test(plain) ? {} : PLANS.test(plain) ? { plan: 'alone' } : { diagram: 'first' },
  steps: [
    { ...draws([PLAN]), when: 'plan' },
    {
      does: 'say',
      when: 'plan',
      words: words(
        '**{{title}}** tient sur une page, avec des titres et un tableau. C’est un exemple préparé d’avance ; ce que vous seul savez se trouve entre [crochets]. Ouvrez-le et continuez à écrire, directement dans le dessin.',
        '**{{title}}** is on one page, with headings and a table. It is a prepared example; what only you know stands in [brackets]. Open it and go on writing, right in the drawing.',
        '**{{title}}** steht auf einer Seite, mit Titeln und einer Tabelle. Es ist ein vorbereitetes Beispiel; was nur Sie wissen, steht in [Klammern]. Öffnen Sie es und schreiben Sie weiter, direkt in der Zeichnung.',
        '**{{title}}** sta su una pagina, con titoli e una tabella. È un esempio già preparato; quello che sai solo tu sta tra [parentesi]. Aprilo e continua a scrivere, direttamente nel disegno.',
        '**{{title}}** está en una página, con títulos y una tabla. Es un ejemplo ya preparado; lo que solo tú sabes está entre [corchetes]. Ábrelo y sigue escribiendo, directamente en el dibujo.',
        '**{{title}}** está numa página, com títulos e uma tabela. É um exemplo já preparado; o que falta saber está entre [parênteses]. Basta abrir e continuar a escrever, diretamente no desenho.',
      ),
    },
    {
      does: 'think',
      unless: 'plan',
      words: words(
        'Une affiche dit une seule chose, que l’on lit de loin : un grand titre, puis quand et où. À côté, un schéma montre les étapes. Chacun a sa propre planche.',
        'A poster says one thing that is read from afar: a large title, then when and where. Beside it, a diagram shows the steps. Each gets a board of its own.',
        'Ein Plakat sagt eine Sache, die man von weitem liest: ein grosser Titel, dann wann und wo. Daneben zeigt ein Schaubild die Schritte. Beide bekommen eine eigene Tafel.',
        'Un manifesto dice una cosa sola, che si legge da lontano: un grande titolo, poi quando e dove. Accanto, uno schema mostra i passi. Ognuno ha la sua tavola.',
        'Un cartel dice una sola cosa, que se lee de lejos: un título grande, y luego cuándo y dónde. Al lado, un esquema muestra los pasos. Cada uno tiene su lámina.',
        'Um cartaz diz uma só coisa, que se lê de longe: um título grande, depois quando e onde. Ao lado, um esquema mostra os passos. Cada um tem a sua prancha.',
      ),
    },
    { ...draws([POSTER, DIAGRAM]), unless: ['diagram', 'plan'] },
    { ...draws([DIAGRAM, POSTER]), when: 'diagram' },
    {
      does: 'say',
      words: words(
        '**{{title}}** est dessiné : une affiche et un schéma, chacun sur sa planche. C’est un exemple préparé d’avance ; ce que vous seul savez se trouve entre [crochets]. Tout se laisse déplacer et réécrire. Dites-moi si vous préférez d’autres couleurs, par exemple du vert.',
        '**{{title}}** is drawn: a poster and a diagram, each on its board. It is a prepared example; what only you know stands in [brackets]. Everything can be moved and rewritten. Tell me if you would like other colours, such as green.',
        '**{{title}}** ist gezeichnet: ein Plakat und ein Schaubild, jedes auf seiner Tafel. Es ist ein vorbereitetes Beispiel; was nur Sie wissen, steht in [Klammern]. Alles lässt sich verschieben und umschreiben. Sagen Sie mir, wenn Sie andere Farben möchten, etwa Grün.',
        '**{{title}}** è disegnato: un manifesto e uno schema, ognuno sulla sua tavola. È un esempio già preparato; quello che sai solo tu sta tra [parentesi]. Tutto si può spostare e riscrivere. Dimmi se preferisci altri colori, per esempio il verde.',
        '**{{title}}** está dibujado: un cartel y un esquema, cada uno en su lámina. Es un ejemplo ya preparado; lo que solo tú sabes está entre [corchetes]. Todo se puede mover y reescribir. Dime si prefieres otros colores, por ejemplo verde.',
        '**{{title}}** está desenhado: um cartaz e um esquema, cada um na sua prancha. É um exemplo já preparado; o que falta saber está entre [parênteses]. Tudo se pode mover e reescrever. Se forem preferidas outras cores, por exemplo o verde, é só dizer.',
      ),
    },
  ],
  next: [
    {
      name: 'graphicColours',
      hears({ plain }, known) {
        const colours = COLOURS.find(([name]) => name.test(plain))?.[1];
        return colours && { ...known, ...colours };
      },
      steps: [
        {
          does: 'use',
          tool: 'graphic',
          keeps: 'changed',
          words: words(
            'Change les couleurs',
            'Changes the colours',
            'Ändert die Farben',
            'Cambia i colori',
            'Cambia los colores',
            'Muda as cores',
          ),
          with: { artifact: '{{title}}', shapes: Object.values(coloured(PLACEHOLDERS)) },
        },
        {
          does: 'say',
          when: 'changed',
          words: words(
            'L’affiche a de nouvelles couleurs ; tout le reste est comme avant. Pour d’autres changements, dessinez directement dessus, ou demandez-moi avec un modèle de langage.',
            'The poster has new colours; everything else is as it was. For other changes, draw right on it, or ask me with a language model.',
            'Das Plakat hat neue Farben; alles andere ist wie zuvor. Für andere Änderungen zeichnen Sie direkt darauf, oder fragen Sie mich mit einem Sprachmodell.',
            'Il manifesto ha nuovi colori; tutto il resto è come prima. Per altre modifiche disegnaci sopra direttamente, oppure chiedimelo con un modello linguistico.',
            'El cartel tiene colores nuevos; todo lo demás está como antes. Para otros cambios, dibuja directamente encima, o pídemelo con un modelo de lenguaje.',
            'O cartaz tem cores novas; tudo o resto está como antes. Para outras mudanças, pode desenhar-se diretamente por cima, ou pedir-mo com um modelo de linguagem.',
          ),
        },
        {
          does: 'say',
          unless: 'changed',
          words: words(
            'Je n’ai pas pu changer les couleurs : l’affiche n’est plus là, ou ses formes ont été supprimées.',
            'I couldn’t change the colours: the poster is gone, or its shapes were deleted.',
            'Ich konnte die Farben nicht ändern: Das Plakat ist nicht mehr da, oder seine Formen wurden gelöscht.',
            'Non ho potuto cambiare i colori: il manifesto non c’è più, oppure le sue forme sono state eliminate.',
            'No he podido cambiar los colores: el cartel ya no está, o sus formas se han eliminado.',
            'Não consegui mudar as cores: o cartaz já não está lá, ou as suas formas foram eliminadas.',
          ),
        },
      ],
    },
  ],
};
