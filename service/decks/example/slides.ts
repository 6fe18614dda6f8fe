import type { Values, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';

export const PICTURE = 'steps.svg';

const WHERE_WE_STAND = words(
  'Où nous en sommes',
  'Where we stand',
  'Wo wir stehen',
  'A che punto siamo',
  'Dónde estamos',
  'Onde estamos',
);
const IN_FIGURES = words(
  'Les chiffres montent chaque année',
  'The figures rise every year',
  'Die Zahlen steigen jedes Jahr',
  'Le cifre crescono ogni anno',
  'Las cifras suben cada año',
  'Os números sobem todos os anos',
);
const WHAT_NOW = words(
  'Ce qui vient maintenant',
  'What comes now',
  'Was jetzt kommt',
  'Che cosa succede ora',
  'Lo que viene ahora',
  'O que vem agora',
);

/** A point that leads to a slide. */
const leadingTo = (slide: number, { fr, en, de, it, es, pt }: Words): Words => {
  const link = (text: string) => `[${text}](#${slide})`;
  return words(link(fr), link(en), link(de), link(it), link(es), link(pt));
};

const lookItUp = (language: string, text: string, name = 'Wikipedia') =>
  `${text} [${name}](<https://${language}.wikipedia.org/w/index.php?search={{about}}>)`;

/** Slides that suit any subject: what only the person knows stands in brackets. */
export const SLIDES: readonly Values[] = [
  {
    kind: 'title',
    title: '{{about}}',
    points: [
      words(
        '[Nom], [date]',
        '[Name], [date]',
        '[Name], [Datum]',
        '[Nome], [data]',
        '[Nombre], [fecha]',
        '[Nome], [data]',
      ),
    ],
    notes: words(
      'Attendez que tout le monde soit là. Dites en une phrase pourquoi le sujet concerne les personnes présentes.',
      'Wait until everybody is there. Say in one sentence why this matters to the people in the room.',
      'Warten Sie, bis alle da sind. Sagen Sie in einem Satz, was das Thema mit den Anwesenden zu tun hat.',
      'Aspetta che ci siano tutti. Di’ in una frase perché l’argomento riguarda chi ti ascolta.',
      'Espera a que estén todos. Di en una frase por qué el tema importa a quienes escuchan.',
      'Esperar até estarem todos. Dizer numa frase porque é que o tema interessa a quem está na sala.',
    ),
  },
  {
    title: words(
      'Trois étapes en dix minutes',
      'Three stops in ten minutes',
      'Drei Stationen in zehn Minuten',
      'Tre tappe in dieci minuti',
      'Tres paradas en diez minutos',
      'Três paragens em dez minutos',
    ),
    points: [leadingTo(3, WHERE_WE_STAND), leadingTo(5, IN_FIGURES), leadingTo(7, WHAT_NOW)],
    notes: words(
      'Un clic sur une ligne mène à la diapositive.',
      'A click on a line leads to its slide.',
      'Ein Klick auf eine Zeile führt zur Folie.',
      'Un clic su una riga porta alla diapositiva.',
      'Un clic en una línea lleva a su diapositiva.',
      'Um clique numa linha leva ao diapositivo.',
    ),
  },
  {
    kind: 'section',
    title: WHERE_WE_STAND,
    points: [
      words(
        'Ce que nous savons, et d’où nous le savons',
        'What we know, and how we know it',
        'Was wir wissen, und woher wir es wissen',
        'Che cosa sappiamo, e come lo sappiamo',
        'Lo que sabemos, y cómo lo sabemos',
        'O que sabemos, e como o sabemos',
      ),
    ],
  },
  {
    title: words(
      'Quatre pas mènent à la réponse',
      'Four steps lead to the answer',
      'Vier Schritte führen zur Antwort',
      'Quattro passi portano alla risposta',
      'Cuatro pasos llevan a la respuesta',
      'Quatro passos levam à resposta',
    ),
    steps: true,
    points: [
      words(
        'Une question, en une phrase',
        'One question, in one sentence',
        'Eine Frage, in einem Satz',
        'Una domanda, in una frase',
        'Una pregunta, en una frase',
        'Uma pergunta, numa frase',
      ),
      words(
        'Des sources qui connaissent le sujet de près',
        'Sources that know the subject at first hand',
        'Quellen, die das Thema aus erster Hand kennen',
        'Fonti che conoscono l’argomento da vicino',
        'Fuentes que conocen el tema de cerca',
        'Fontes que conhecem o tema de perto',
      ),
      words(
        'Ce qu’elles disent de pareil, et de différent',
        'Where they agree, and where they differ',
        'Worin sie sich einig sind, und worin nicht',
        'Dove concordano, e dove no',
        'En qué coinciden, y en qué no',
        'Em que concordam, e em que não',
      ),
      words(
        'Une réponse **avec ses limites**',
        'An answer **with its limits**',
        'Eine Antwort **mit ihren Grenzen**',
        'Una risposta **con i suoi limiti**',
        'Una respuesta **con sus límites**',
        'Uma resposta **com os seus limites**',
      ),
    ],
    picture: {
      file: PICTURE,
      shows: words(
        'Un escalier de quatre marches : question, sources, comparaison, réponse',
        'Stairs with four steps: question, sources, comparison, answer',
        'Eine Treppe mit vier Stufen: Frage, Quellen, Vergleich, Antwort',
        'Una scala di quattro gradini: domanda, fonti, confronto, risposta',
        'Una escalera de cuatro peldaños: pregunta, fuentes, comparación, respuesta',
        'Uma escada com quatro degraus: pergunta, fontes, comparação, resposta',
      ),
    },
    notes: words(
      'Chaque clic fait entrer une ligne : laissez-lui le temps d’une phrase.',
      'Each click brings in a line: give it the time of a sentence.',
      'Jeder Klick bringt eine Zeile: Lassen Sie ihr Zeit für einen Satz.',
      'Ogni clic fa entrare una riga: dalle il tempo di una frase.',
      'Cada clic trae una línea: dale el tiempo de una frase.',
      'Cada clique traz uma linha: dar-lhe o tempo de uma frase.',
    ),
  },
  {
    title: IN_FIGURES,
    chart: {
      form: 'columns',
      categories: ['2022', '2023', '2024', '2025', '2026'],
      series: [
        {
          name: words(
            'Chiffres d’exemple',
            'Example figures',
            'Beispielzahlen',
            'Cifre di esempio',
            'Cifras de ejemplo',
            'Números de exemplo',
          ),
          values: [12, 18, 25, 31, 40],
        },
      ],
    },
    notes: words(
      'Ces chiffres sont un exemple. Dans un programme de bureautique, le graphique s’ouvre avec son tableau : mettez-y les vôtres, et leur source ici.',
      'These figures are an example. In an office program, the chart opens with its table: put in your own, and their source here.',
      'Diese Zahlen sind ein Beispiel. In einem Büroprogramm öffnet sich das Diagramm mit seiner Tabelle: Setzen Sie dort Ihre ein, und hier deren Quelle.',
      'Queste cifre sono un esempio. In un programma per ufficio il grafico si apre con la sua tabella: metti lì le tue, e qui la loro fonte.',
      'Estas cifras son un ejemplo. En un programa de oficina, el gráfico se abre con su tabla: pon ahí las tuyas, y aquí su fuente.',
      'Estes números são um exemplo. Num programa de escritório, o gráfico abre com a sua tabela: pôr lá os números certos, e aqui a sua fonte.',
    ),
  },
  {
    title: words(
      'Trois chemins sont possibles',
      'Three ways are open',
      'Drei Wege stehen offen',
      'Tre strade sono possibili',
      'Hay tres caminos posibles',
      'Há três caminhos possíveis',
    ),
    table: [
      [
        words('Chemin', 'Way', 'Weg', 'Strada', 'Camino', 'Caminho'),
        words('Pour', 'For it', 'Dafür', 'A favore', 'A favor', 'A favor'),
        words('Contre', 'Against it', 'Dagegen', 'Contro', 'En contra', 'Contra'),
        words('Semaines', 'Weeks', 'Wochen', 'Settimane', 'Semanas', 'Semanas'),
      ],
      [
        words(
          'Tout laisser ainsi',
          'Leave it as it is',
          'Alles so lassen',
          'Lasciare tutto così',
          'Dejarlo como está',
          'Deixar como está',
        ),
        words(
          'Ne coûte aucun effort',
          'Takes no effort',
          'Kostet keine Mühe',
          'Non costa fatica',
          'No cuesta esfuerzo',
          'Não custa esforço',
        ),
        words(
          'La question reste ouverte',
          'The question stays open',
          'Die Frage bleibt offen',
          'La questione resta aperta',
          'La cuestión sigue abierta',
          'A questão fica em aberto',
        ),
        0,
      ],
      [
        words(
          'Commencer petit',
          'Begin small',
          'Klein anfangen',
          'Cominciare in piccolo',
          'Empezar en pequeño',
          'Começar em pequeno',
        ),
        words(
          'Montre vite ce qui marche',
          'Soon shows what works',
          'Zeigt bald, was geht',
          'Mostra presto che cosa funziona',
          'Muestra pronto lo que funciona',
          'Mostra depressa o que resulta',
        ),
        words(
          'N’aide d’abord que peu de gens',
          'Helps only a few at first',
          'Hilft zuerst nur wenigen',
          'All’inizio aiuta solo pochi',
          'Al principio ayuda a pocos',
          'No início ajuda poucos',
        ),
        4,
      ],
      [
        words(
          'Tout refaire',
          'Start afresh',
          'Alles neu machen',
          'Rifare tutto',
          'Rehacerlo todo',
          'Refazer tudo',
        ),
        words(
          'Règle la question pour longtemps',
          'Settles it for a long time',
          'Löst es für lange Zeit',
          'Risolve la questione a lungo',
          'Lo resuelve por mucho tiempo',
          'Resolve por muito tempo',
        ),
        words(
          'Demande du temps et des gens',
          'Needs time and people',
          'Braucht Zeit und Leute',
          'Richiede tempo e persone',
          'Requiere tiempo y gente',
          'Exige tempo e pessoas',
        ),
        12,
      ],
    ],
  },
  {
    kind: 'section',
    title: WHAT_NOW,
    points: [
      words(
        'Qui fait quoi, et pour quand',
        'Who does what, and by when',
        'Wer macht was, und bis wann',
        'Chi fa che cosa, ed entro quando',
        'Quién hace qué, y para cuándo',
        'Quem faz o quê, e até quando',
      ),
    ],
  },
  {
    title: words(
      'Nous décidons ensemble',
      'We decide together',
      'Wir entscheiden gemeinsam',
      'Decidiamo insieme',
      'Decidimos juntos',
      'Decidimos em conjunto',
    ),
    points: [
      words(
        '[Nom] éclaircit la question ouverte d’ici au [date]',
        '[Name] settles the open question by [date]',
        '[Name] klärt die offene Frage bis am [Datum]',
        '[Nome] chiarisce la questione aperta entro il [data]',
        '[Nombre] aclara la cuestión abierta antes del [fecha]',
        '[Nome] esclarece a questão em aberto até [data]',
      ),
      words(
        'Nous choisissons un chemin le [date]',
        'We choose a way on [date]',
        'Wir wählen einen Weg am [Datum]',
        'Scegliamo una strada il [data]',
        'Elegimos un camino el [fecha]',
        'Escolhemos um caminho a [data]',
      ),
      words(
        lookItUp('fr', 'Pour en savoir plus :', 'Wikipédia'),
        lookItUp('en', 'Read on:'),
        lookItUp('de', 'Zum Weiterlesen:'),
        lookItUp('it', 'Per saperne di più:'),
        lookItUp('es', 'Para saber más:'),
        lookItUp('pt', 'Para saber mais:', 'Wikipédia'),
      ),
    ],
  },
];
