import type { FollowUp, Scenario, Step, Values, Words } from '../../area/scenario.ts';
import { pupilsIn } from '../../memory/facts.ts';
import { lessonSkill } from '../skills/lesson.ts';
import { ageInAnswer, ageInMemory, ageInRequest } from './classAge.ts';
import { groupWords, lessonWords } from './lessonWords.ts';

const LESSON =
  /(?<!\p{L})(lessons?|lecons?|un cours|unterricht\p{L}*|lektion|lezion[ei]|leccion|una clase|aulas?|licao)(?!\p{L})/u;
/** "A lesson on tides" is no answer about the last one, even with an age. */
const OTHER_LESSON = new RegExp(
  `${LESSON.source} (on|about|sur|uber|zu[mr]?|su|sul\\p{L}*|sobre) `,
  'u',
);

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

const WRITES_PLAN: Step = {
  does: 'use',
  tool: 'write',
  words: PLAN,
  hands: true,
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

**Aim:** {{aim}}{{group}}

| Time | What happens | Who |
| --- | --- | --- |
| 5 min | A picture or an object, and one question: what do you think happens here? | all |
| 10 min | {{guesses}} | pairs |
| 15 min | {{work}} | pairs |
| 10 min | Guesses and findings side by side: what was right? | all |
| 5 min | Explain it to somebody who was not here | pairs |

**Bring:** the object, one worksheet for two, a clock that everybody sees.
`,
      fr: `# {{title}}

**Objectif :** {{aim}}{{group}}

| Durée | Ce qui se passe | Qui |
| --- | --- | --- |
| 5 min | Une image ou un objet, et une question : que se passe-t-il ici, à votre avis ? | tous |
| 10 min | {{guesses}} | à deux |
| 15 min | {{work}} | à deux |
| 10 min | Hypothèses et découvertes côte à côte : qu’est-ce qui était juste ? | tous |
| 5 min | L’expliquer à quelqu’un qui n’était pas là | à deux |

**À apporter :** l’objet, une fiche pour deux, une horloge que tout le monde voit.
`,
      de: `# {{title}}

**Ziel:** {{aim}}{{group}}

| Zeit | Was geschieht | Wer |
| --- | --- | --- |
| 5 Min. | Ein Bild oder ein Gegenstand und eine Frage: Was geschieht hier wohl? | alle |
| 10 Min. | {{guesses}} | zu zweit |
| 15 Min. | {{work}} | zu zweit |
| 10 Min. | Vermutung und Ergebnis nebeneinander: Was stimmte? | alle |
| 5 Min. | Es jemandem erklären, der nicht da war | zu zweit |

**Mitbringen:** den Gegenstand, ein Arbeitsblatt für zwei, eine Uhr, die alle sehen.
`,
      it: `# {{title}}

**Obiettivo:** {{aim}}{{group}}

| Tempo | Che cosa succede | Chi |
| --- | --- | --- |
| 5 min | Un’immagine o un oggetto e una domanda: secondo voi che cosa succede qui? | tutti |
| 10 min | {{guesses}} | a coppie |
| 15 min | {{work}} | a coppie |
| 10 min | Ipotesi e scoperte a confronto: che cosa era giusto? | tutti |
| 5 min | Spiegarlo a qualcuno che non c’era | a coppie |

**Da portare:** l’oggetto, una scheda ogni due, un orologio che tutti vedano.
`,
      es: `# {{title}}

**Objetivo:** {{aim}}{{group}}

| Tiempo | Qué ocurre | Quién |
| --- | --- | --- |
| 5 min | Una imagen o un objeto y una pregunta: ¿qué creéis que pasa aquí? | todos |
| 10 min | {{guesses}} | en parejas |
| 15 min | {{work}} | en parejas |
| 10 min | Conjeturas y hallazgos lado a lado: ¿qué era cierto? | todos |
| 5 min | Explicárselo a alguien que no estaba | en parejas |

**Para llevar:** el objeto, una hoja para cada dos, un reloj que todos vean.
`,
      pt: `# {{title}}

**Objetivo:** {{aim}}{{group}}

| Tempo | O que acontece | Quem |
| --- | --- | --- |
| 5 min | Uma imagem ou um objeto e uma pergunta: o que se passa aqui? | todos |
| 10 min | {{guesses}} | a pares |
| 15 min | {{work}} | a pares |
| 10 min | Hipóteses e descobertas lado a lado: o que estava certo? | todos |
| 5 min | Explicar a alguém que não esteve presente | a pares |

**A levar:** o objeto, uma ficha para dois, um relógio que todos vejam.
`,
    },
  },
};

const WRITES_WORKSHEET: Step = {
  does: 'use',
  tool: 'write',
  words: WORKSHEET,
  hands: true,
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

{{questions}}
`,
      fr: `# {{title}} : fiche de travail

{{questions}}
`,
      de: `# {{title}}: Arbeitsblatt

{{questions}}
`,
      it: `# {{title}}: scheda di lavoro

{{questions}}
`,
      es: `# {{title}}: hoja de trabajo

{{questions}}
`,
      pt: `# {{title}}: ficha de trabalho

{{questions}}
`,
    },
  },
};

/** Writes the files of a lesson anew, for the age of the class. */
const fitLesson: FollowUp = {
  name: 'fitLesson',
  hears(answer, { pupils }) {
    const age = OTHER_LESSON.test(answer.plain) ? undefined : ageInAnswer(answer);
    return age && lessonWords(answer.locale, age, pupils);
  },
  steps: [
    WRITES_PLAN,
    WRITES_WORKSHEET,
    {
      does: 'say',
      when: 'young',
      words: {
        fr: `Le déroulé et la fiche conviennent maintenant à cet âge ({{years}} ans) : les consignes s’adressent aux enfants, en phrases courtes, et l’objectif est à leur portée.

Les faits viennent toujours de votre livre. Lisez-en le passage à voix haute avant la leçon : ce qui vous arrête arrêtera aussi la classe.`,
        en: `The plan and the worksheet now suit this age ({{years}}): the questions speak to the children in short sentences, and the aim is within their reach.

The facts still come from your book. Read the passage aloud before the lesson: where you stumble, the class will too.`,
        de: `Ablauf und Arbeitsblatt passen jetzt zu diesem Alter ({{years}} Jahre): Die Fragen sprechen die Kinder in kurzen Sätzen an, und das Ziel ist für sie erreichbar.

Die Tatsachen kommen weiterhin aus Ihrem Buch. Lesen Sie die Stelle vor der Lektion laut: Wo Sie stocken, stockt auch die Klasse.`,
        it: `Il piano e la scheda sono ora adatti a questa età ({{years}} anni): le domande parlano ai bambini con frasi brevi, e l’obiettivo è alla loro portata.

I fatti vengono sempre dal tuo libro. Leggi il brano ad alta voce prima della lezione: dove inciampi tu, inciamperà anche la classe.`,
        es: `El plan y la hoja se ajustan ahora a esta edad ({{years}} años): las preguntas hablan a los niños con frases cortas, y el objetivo está a su alcance.

Los datos siguen viniendo de tu libro. Lee el pasaje en voz alta antes de la clase: donde tropieces tú, tropezará también el grupo.`,
        pt: `O plano e a ficha estão agora adaptados a esta idade ({{years}} anos): as perguntas têm frases curtas, e o objetivo está ao alcance das crianças.

Os factos continuam a vir do livro. Vale a pena ler a passagem em voz alta antes da aula: o que custa a ler custará também à turma.`,
      },
    },
    {
      does: 'say',
      unless: 'young',
      words: {
        fr: 'À cet âge ({{years}} ans), le déroulé et la fiche conviennent dans leur version pour adultes. C’est elle qui se trouve maintenant dans les fichiers.',
        en: 'At this age ({{years}}), the version for adults suits the class. That is what the plan and the worksheet hold now.',
        de: 'In diesem Alter ({{years}} Jahre) passt die Fassung für Erwachsene. Sie steht jetzt im Ablauf und im Arbeitsblatt.',
        it: 'A questa età ({{years}} anni) va bene la versione per adulti. È quella che ora si trova nel piano e nella scheda.',
        es: 'A esta edad ({{years}} años) sirve la versión para adultos. Es la que contienen ahora el plan y la hoja.',
        pt: 'Nesta idade ({{years}} anos) serve a versão para adultos. É a que está agora no plano e na ficha.',
      },
    },
  ],
};

/** Plans a lesson of 45 minutes, with a worksheet. */
export const lesson: Scenario = {
  name: 'lesson',
  title: 'Plans a lesson, with a worksheet',
  skill: lessonSkill,
  suits: ({ plain }) => LESSON.test(plain),
  reads: (request) => lessonWords(request.locale, ageInRequest(request)),
  remembers(memories, locale, { years }) {
    const pupils = memories.map(pupilsIn).find((count) => count !== undefined);
    const age = years ? undefined : memories.map((text) => ageInMemory(text, locale)).find(Boolean);
    return {
      ...(age && lessonWords(locale, age)),
      ...(pupils && groupWords(locale, String(pupils))),
    };
  },
  next: [fitLesson],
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
    WRITES_PLAN,
    { does: 'use', tool: 'todo_write', words: LIST, with: progress('completed', 'in_progress') },
    WRITES_WORKSHEET,
    { does: 'use', tool: 'todo_write', words: LIST, with: progress('completed', 'completed') },
    {
      does: 'say',
      when: 'pupils',
      words: {
        fr: 'J’ai prévu la leçon pour votre classe de {{pupils}} élèves.',
        en: 'I planned the lesson for your class of {{pupils}} pupils.',
        de: 'Ich habe die Lektion für Ihre Klasse mit {{pupils}} Kindern geplant.',
        it: 'Ho preparato la lezione per la tua classe di {{pupils}} alunni.',
        es: 'He preparado la clase para tu grupo de {{pupils}} alumnos.',
        pt: 'Preparei a aula para a turma de {{pupils}} alunos.',
      },
    },
    {
      does: 'say',
      when: 'years',
      words: {
        fr: `Votre leçon est prête (**{{subject}}**) : un déroulé de 45 minutes et une fiche pour deux, écrits pour cet âge ({{years}} ans). Ce sont des exemples écrits d’avance, valables pour n’importe quel sujet ; les faits viennent de votre livre.

À vous de choisir l’objet des cinq premières minutes, dont tout dépend.`,
        en: `Your lesson on **{{subject}}** is ready: a plan for 45 minutes and a worksheet for two, written for this age ({{years}}). Both are written examples that fit any subject; the facts come from your book.

The object for the first five minutes is yours to choose, and everything hangs on it.`,
        de: `Ihre Lektion zu **{{subject}}** ist bereit: ein Ablauf für 45 Minuten und ein Arbeitsblatt für zwei, geschrieben für dieses Alter ({{years}} Jahre). Beides sind geschriebene Beispiele, die zu jedem Thema passen; die Tatsachen kommen aus Ihrem Buch.

Den Gegenstand für die ersten fünf Minuten wählen Sie, und von ihm hängt alles ab.`,
        it: `La tua lezione è pronta (**{{subject}}**): un piano di 45 minuti e una scheda ogni due, scritti per questa età ({{years}} anni). Sono esempi già scritti, adatti a qualsiasi argomento; i fatti vengono dal tuo libro.

L’oggetto per i primi cinque minuti lo scegli tu, e tutto dipende da quello.`,
        es: `Tu clase está lista (**{{subject}}**): un plan de 45 minutos y una hoja para cada dos, escritos para esta edad ({{years}} años). Son ejemplos ya escritos que sirven para cualquier tema; los datos vienen de tu libro.

El objeto para los cinco primeros minutos lo eliges tú, y de él depende todo.`,
        pt: `A aula está pronta (**{{subject}}**): um plano de 45 minutos e uma ficha para dois, escritos para esta idade ({{years}} anos). São exemplos já escritos que servem para qualquer tema; os factos vêm do livro.

Falta escolher o objeto para os primeiros cinco minutos, e dele depende tudo.`,
      },
    },
    {
      does: 'say',
      unless: 'years',
      words: {
        en: `Your lesson on **{{subject}}** is ready: a plan for 45 minutes and a worksheet for two. Both are written examples that fit any subject; the facts come from your book.

The object for the first five minutes is yours to choose, and everything hangs on it. If you tell me the age of the class, I adapt the words.`,
        fr: `Votre leçon est prête (**{{subject}}**) : un déroulé de 45 minutes et une fiche pour deux. Ce sont des exemples écrits d’avance, valables pour n’importe quel sujet ; les faits viennent de votre livre.

À vous de choisir l’objet des cinq premières minutes, dont tout dépend. Si vous me dites l’âge de la classe, j’adapte le vocabulaire.`,
        de: `Ihre Lektion zu **{{subject}}** ist bereit: ein Ablauf für 45 Minuten und ein Arbeitsblatt für zwei. Beides sind geschriebene Beispiele, die zu jedem Thema passen; die Tatsachen kommen aus Ihrem Buch.

Den Gegenstand für die ersten fünf Minuten wählen Sie, und von ihm hängt alles ab. Wenn Sie mir das Alter der Klasse nennen, passe ich die Sprache an.`,
        it: `La tua lezione è pronta (**{{subject}}**): un piano di 45 minuti e una scheda ogni due. Sono esempi già scritti, adatti a qualsiasi argomento; i fatti vengono dal tuo libro.

L’oggetto per i primi cinque minuti lo scegli tu, e tutto dipende da quello. Se mi dici l’età della classe, adatto il linguaggio.`,
        es: `Tu clase está lista (**{{subject}}**): un plan de 45 minutos y una hoja para cada dos. Son ejemplos ya escritos que sirven para cualquier tema; los datos vienen de tu libro.

El objeto para los cinco primeros minutos lo eliges tú, y de él depende todo. Si me dices la edad del grupo, adapto el lenguaje.`,
        pt: `A aula está pronta (**{{subject}}**): um plano de 45 minutos e uma ficha para dois. São exemplos já escritos que servem para qualquer tema; os factos vêm do livro.

Falta escolher o objeto para os primeiros cinco minutos, e dele depende tudo. Com a idade da turma, adapto a linguagem.`,
      },
    },
  ],
};
