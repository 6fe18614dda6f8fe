import type { Scenario, Values, Words } from '../../area/scenario.ts';

const PLAN: Words = {
  en: 'Lesson plan',
  fr: 'Déroulé de la leçon',
  de: 'Ablauf der Lektion',
  it: 'Piano della lezione',
  es: 'Plan de la clase',
  pt: 'Plano da aula',
};

const WORKSHEET: Words = {
  en: 'Worksheet',
  fr: 'Fiche de travail',
  de: 'Arbeitsblatt',
  it: 'Scheda di lavoro',
  es: 'Hoja de trabajo',
  pt: 'Ficha de trabalho',
};

const LIST: Words = {
  en: 'Lists what there is to do',
  fr: 'Dresse la liste des tâches',
  de: 'Schreibt auf, was zu tun ist',
  it: 'Elenca che cosa c’è da fare',
  es: 'Anota lo que hay que hacer',
  pt: 'Anota o que há a fazer',
};

function progress(plan: string, worksheet: string): Values {
  return {
    todos: [
      { content: PLAN, activeForm: PLAN, status: plan },
      { content: WORKSHEET, activeForm: WORKSHEET, status: worksheet },
    ],
  };
}

/** Plans a lesson of 45 minutes, with a worksheet. */
export const lesson: Scenario = {
  name: 'lesson',
  title: 'Plans a lesson, with a worksheet',
  suits: ({ text }) =>
    /(?<!\p{L})(lessons?|leçons?|un cours|unterricht\p{L}*|lektion|lezion[ei]|lecci[oó]n|una clase|aulas?|lição)(?!\p{L})/iu.test(
      text,
    ),
  steps: [
    {
      does: 'think',
      words: {
        en: 'A lesson on “{{subject}}”. Forty-five minutes are short, so one question must carry it. First they guess, then they work, and at the end they explain it to each other.',
        fr: 'Une leçon : « {{subject}} ». Quarante-cinq minutes passent vite, une seule question doit donc la porter. D’abord une hypothèse, puis le travail, et à la fin chacun explique à son voisin.',
        de: 'Eine Lektion zu «{{subject}}». Fünfundvierzig Minuten sind kurz, also muss eine einzige Frage sie tragen. Erst wird vermutet, dann gearbeitet, und am Schluss erklären es alle einander.',
        it: 'Una lezione: «{{subject}}». Quarantacinque minuti sono pochi, quindi deve reggerla una sola domanda. Prima si fanno ipotesi, poi si lavora e alla fine ognuno spiega al vicino.',
        es: 'Una clase: «{{subject}}». Cuarenta y cinco minutos son pocos, así que una sola pregunta debe sostenerla. Primero se hacen conjeturas, luego se trabaja y al final cada cual se lo explica a otro.',
        pt: 'Uma aula: «{{subject}}». Quarenta e cinco minutos são poucos, por isso uma só pergunta tem de a sustentar. Primeiro fazem-se hipóteses, depois trabalha-se e no fim cada um explica a outro.',
      },
    },
    { does: 'use', tool: 'todo_write', words: LIST, with: progress('in_progress', 'pending') },
    {
      does: 'use',
      tool: 'write',
      words: PLAN,
      hands: 'document',
      with: {
        path: {
          en: 'lesson-{{file}}.md',
          fr: 'lecon-{{file}}.md',
          de: 'lektion-{{file}}.md',
          it: 'lezione-{{file}}.md',
          es: 'clase-{{file}}.md',
          pt: 'aula-{{file}}.md',
        },
        text: {
          en: `# {{title}}

**Aim:** at the end, everybody can explain it in three sentences of their own.

| Time | What happens | Who |
| --- | --- | --- |
| 5 min | A picture or an object, and one question: what do you think happens here? | all |
| 10 min | Guesses are written down, none is judged | pairs |
| 15 min | The worksheet, with the book or a text | pairs |
| 10 min | Guesses and findings side by side: what was right? | all |
| 5 min | Explain it to somebody who was not here | pairs |

**Bring:** the object, one worksheet for two, a clock that everybody sees.
`,
          fr: `# {{title}}

**Objectif :** à la fin, chacun peut l’expliquer en trois phrases à lui.

| Durée | Ce qui se passe | Qui |
| --- | --- | --- |
| 5 min | Une image ou un objet, et une question : que se passe-t-il ici, à votre avis ? | tous |
| 10 min | Les hypothèses sont notées, aucune n’est jugée | à deux |
| 15 min | La fiche de travail, avec le livre ou un texte | à deux |
| 10 min | Hypothèses et découvertes côte à côte : qu’est-ce qui était juste ? | tous |
| 5 min | L’expliquer à quelqu’un qui n’était pas là | à deux |

**À apporter :** l’objet, une fiche pour deux, une horloge que tout le monde voit.
`,
          de: `# {{title}}

**Ziel:** Am Schluss können es alle in drei eigenen Sätzen erklären.

| Zeit | Was geschieht | Wer |
| --- | --- | --- |
| 5 Min. | Ein Bild oder ein Gegenstand und eine Frage: Was geschieht hier wohl? | alle |
| 10 Min. | Vermutungen aufschreiben, keine wird bewertet | zu zweit |
| 15 Min. | Das Arbeitsblatt, mit dem Buch oder einem Text | zu zweit |
| 10 Min. | Vermutung und Ergebnis nebeneinander: Was stimmte? | alle |
| 5 Min. | Es jemandem erklären, der nicht da war | zu zweit |

**Mitbringen:** den Gegenstand, ein Arbeitsblatt für zwei, eine Uhr, die alle sehen.
`,
          it: `# {{title}}

**Obiettivo:** alla fine ognuno sa spiegarlo in tre frasi proprie.

| Tempo | Che cosa succede | Chi |
| --- | --- | --- |
| 5 min | Un’immagine o un oggetto e una domanda: secondo voi che cosa succede qui? | tutti |
| 10 min | Si scrivono le ipotesi, nessuna viene giudicata | a coppie |
| 15 min | La scheda di lavoro, con il libro o un testo | a coppie |
| 10 min | Ipotesi e scoperte a confronto: che cosa era giusto? | tutti |
| 5 min | Spiegarlo a qualcuno che non c’era | a coppie |

**Da portare:** l’oggetto, una scheda ogni due, un orologio che tutti vedano.
`,
          es: `# {{title}}

**Objetivo:** al final, cada cual puede explicarlo en tres frases propias.

| Tiempo | Qué ocurre | Quién |
| --- | --- | --- |
| 5 min | Una imagen o un objeto y una pregunta: ¿qué creéis que pasa aquí? | todos |
| 10 min | Se anotan las conjeturas, ninguna se juzga | en parejas |
| 15 min | La hoja de trabajo, con el libro o un texto | en parejas |
| 10 min | Conjeturas y hallazgos lado a lado: ¿qué era cierto? | todos |
| 5 min | Explicárselo a alguien que no estaba | en parejas |

**Para llevar:** el objeto, una hoja para cada dos, un reloj que todos vean.
`,
          pt: `# {{title}}

**Objetivo:** no fim, cada um sabe explicar o tema em três frases suas.

| Tempo | O que acontece | Quem |
| --- | --- | --- |
| 5 min | Uma imagem ou um objeto e uma pergunta: o que se passa aqui? | todos |
| 10 min | Escrevem-se as hipóteses, nenhuma é julgada | a pares |
| 15 min | A ficha de trabalho, com o livro ou um texto | a pares |
| 10 min | Hipóteses e descobertas lado a lado: o que estava certo? | todos |
| 5 min | Explicar a alguém que não esteve presente | a pares |

**A levar:** o objeto, uma ficha para dois, um relógio que todos vejam.
`,
        },
      },
    },
    { does: 'use', tool: 'todo_write', words: LIST, with: progress('completed', 'in_progress') },
    {
      does: 'use',
      tool: 'write',
      words: WORKSHEET,
      hands: 'document',
      with: {
        path: {
          en: 'worksheet-{{file}}.md',
          fr: 'fiche-{{file}}.md',
          de: 'arbeitsblatt-{{file}}.md',
          it: 'scheda-{{file}}.md',
          es: 'hoja-{{file}}.md',
          pt: 'ficha-{{file}}.md',
        },
        text: {
          en: `# {{title}}: worksheet

1. What did you guess before you began? One sentence.
2. Which three words does a newcomer need? Say what each means.
3. Draw it, with arrows for what leads to what.
4. Where have you met it yourself?
5. What do you still want to know?
`,
          fr: `# {{title}} : fiche de travail

1. Quelle était votre hypothèse au départ ? Une phrase.
2. De quels trois mots un débutant a-t-il besoin ? Dites ce que chacun signifie.
3. Dessinez, avec des flèches pour ce qui mène à quoi.
4. Où l’avez-vous déjà rencontré vous-même ?
5. Que voulez-vous encore savoir ?
`,
          de: `# {{title}}: Arbeitsblatt

1. Was war Ihre Vermutung am Anfang? Ein Satz.
2. Welche drei Wörter braucht jemand, der neu ist? Erklären Sie jedes.
3. Zeichnen Sie es, mit Pfeilen für das, was zu was führt.
4. Wo ist es Ihnen selbst schon begegnet?
5. Was möchten Sie noch wissen?
`,
          it: `# {{title}}: scheda di lavoro

1. Qual era la tua ipotesi all’inizio? Una frase.
2. Di quali tre parole ha bisogno chi comincia? Spiegale.
3. Disegnalo, con frecce per ciò che porta a che cosa.
4. Dove l’hai già incontrato?
5. Che cosa vuoi ancora sapere?
`,
          es: `# {{title}}: hoja de trabajo

1. ¿Cuál era tu conjetura al principio? Una frase.
2. ¿Qué tres palabras necesita quien empieza? Explica cada una.
3. Dibújalo, con flechas para lo que lleva a qué.
4. ¿Dónde te lo has encontrado ya?
5. ¿Qué quieres saber todavía?
`,
          pt: `# {{title}}: ficha de trabalho

1. Qual era a hipótese no início? Uma frase.
2. De que três palavras precisa quem começa? Explicar cada uma.
3. Desenhar, com setas para o que leva a quê.
4. Onde é que isto já apareceu no dia a dia?
5. O que falta ainda saber?
`,
        },
      },
    },
    { does: 'use', tool: 'todo_write', words: LIST, with: progress('completed', 'completed') },
    {
      does: 'say',
      words: {
        en: `Your lesson on **{{subject}}** is ready: a plan for 45 minutes and a worksheet for two.

One question is for you: which object will you bring? Everything hangs on the first five minutes. If you tell me the age of the class, I adapt the words.`,
        fr: `Votre leçon est prête (**{{subject}}**) : un déroulé de 45 minutes et une fiche pour deux.

Une question vous revient : quel objet apporterez-vous ? Tout dépend des cinq premières minutes. Si vous me dites l’âge de la classe, j’adapte le vocabulaire.`,
        de: `Ihre Lektion zu **{{subject}}** ist bereit: ein Ablauf für 45 Minuten und ein Arbeitsblatt für zwei.

Eine Frage bleibt bei Ihnen: Welchen Gegenstand bringen Sie mit? Von den ersten fünf Minuten hängt alles ab. Wenn Sie mir das Alter der Klasse nennen, passe ich die Sprache an.`,
        it: `La tua lezione è pronta (**{{subject}}**): un piano di 45 minuti e una scheda ogni due.

Una domanda resta a te: quale oggetto porterai? Tutto dipende dai primi cinque minuti. Se mi dici l’età della classe, adatto il linguaggio.`,
        es: `Tu clase está lista (**{{subject}}**): un plan de 45 minutos y una hoja para cada dos.

Te queda una pregunta: ¿qué objeto llevarás? Todo depende de los cinco primeros minutos. Si me dices la edad del grupo, adapto el lenguaje.`,
        pt: `A aula está pronta (**{{subject}}**): um plano de 45 minutos e uma ficha para dois.

Fica uma pergunta: que objeto levar? Tudo depende dos primeiros cinco minutos. Com a idade da turma, adapto a linguagem.`,
      },
    },
  ],
};
