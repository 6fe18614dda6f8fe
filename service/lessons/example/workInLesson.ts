import { answersComment } from '../../area/answersComment.ts';
import type { Known, Request, Scenario, Step, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { lessonSkill } from '../lessonSkill.ts';

// In plain letters.

const SIMPLER =
  /(?<!\p{L})(simpler|easier|simplif\p{L}+|plain(er)?|plus (simple|facile)s?|einfacher\p{L}*|leichter\p{L}*|vereinfach\p{L}*|semplific\p{L}+|piu (semplic|facil)\p{L}+|mas (sencill|simple|facil)\p{L}*|mais (simples|facil|faceis))(?!\p{L})/u;
const ADDS =
  /(?<!\p{L})(add|append|ajoute[rz]?|fuge?n?|erganz\p{L}*|aggiung\p{L}+|anad\p{L}+|agreg\p{L}+|acrescent\p{L}+|adicion\p{L}+)(?!\p{L})/u;

const QUESTIONS =
  /(?<!\p{L})(questions?|quiz(z?es)?|exerci[sc]\p{L}+|fragen|ubung(en)?|aufgaben?|domand[ae]|eserciz\p{L}+|pregunt\p{L}+|ejercici\p{L}+|pergunt\p{L}+)(?!\p{L})/u;

const SUGGESTS =
  /(?<!\p{L})(suggest\p{L}*|propos\p{L}+|sugger\p{L}+|suger\p{L}+|sugir\p{L}*|sugest\p{L}+|vorschl\p{L}+|schlag\p{L}*)(?!\p{L})/u;

const TITLE: Words = words(
  'À vous de jouer',
  'Now it’s your turn',
  'Jetzt sind Sie dran',
  'Ora tocca a te',
  'Ahora te toca a ti',
  'Agora é a sua vez',
);

/** What the new section is to be about, as far as somebody has said so. */
const titleFrom = ({ subject, topic, heading, locale }: Request): string => {
  const about = subject === topic ? '' : subject;
  return about && about !== heading
    ? about.charAt(0).toLocaleUpperCase(locale) + about.slice(1)
    : TITLE[locale];
};

const grows: Step = {
  does: 'use',
  tool: 'change_lesson',
  when: ['artifact', 'grows'],
  unless: 'suggests',
  keeps: 'changed',
  words: words(
    'Écrit une section, pendant que vous continuez',
    'Writes a section, while you go on',
    'Schreibt einen Abschnitt, während Sie weiterschreiben',
    'Scrive una sezione, mentre continui',
    'Escribe una sección, mientras sigues',
    'Escreve uma secção, enquanto se continua',
  ),
  with: {
    artifact: '{{artifact}}',
    steps: [
      {
        does: 'add_section',
        title: '{{title}}',
        blocks: [
          {
            type: 'paragraph',
            variant: 'lead',
            props: {
              text: words(
                'Fermez les yeux un instant : que savez-vous encore, sans regarder plus haut ?',
                'Close your eyes for a moment: what do you still know, without looking above?',
                'Schliessen Sie kurz die Augen: Was wissen Sie noch, ohne oben nachzusehen?',
                'Chiudi gli occhi un momento: che cosa sai ancora, senza guardare sopra?',
                'Cierra los ojos un momento: ¿qué sabes aún, sin mirar arriba?',
                'Feche os olhos por um momento: o que ainda sabe, sem olhar para cima?',
              ),
            },
          },
          {
            type: 'paragraph',
            props: {
              text: words(
                'Dites-le en **une phrase**. Cherchez ensuite un exemple dans votre journée.',
                'Say it in **one sentence**. Then look for an example in your own day.',
                'Sagen Sie es in **einem Satz**. Suchen Sie dann ein Beispiel aus Ihrem Tag.',
                'Dillo in **una frase**. Poi cerca un esempio nella tua giornata.',
                'Dilo en **una frase**. Luego busca un ejemplo en tu día.',
                'Diga-o numa **única frase**. Depois procure um exemplo no seu dia.',
              ),
            },
          },
          {
            type: 'quote',
            props: {
              text: words(
                'Qui peut l’expliquer à quelqu’un l’a compris.',
                'Whoever can explain it to somebody has understood it.',
                'Wer es jemandem erklären kann, hat es verstanden.',
                'Chi sa spiegarlo a qualcuno l’ha capito.',
                'Quien puede explicárselo a alguien lo ha entendido.',
                'Quem o consegue explicar a alguém percebeu-o.',
              ),
            },
          },
        ],
      },
    ],
  },
};

const simplifies: Step = {
  does: 'use',
  tool: 'simplify_lesson',
  when: ['artifact', 'simpler'],
  unless: 'suggests',
  keeps: 'changed',
  words: words(
    'Simplifie le texte, un paragraphe après l’autre',
    'Makes the text simpler, paragraph by paragraph',
    'Macht den Text einfacher, Absatz für Absatz',
    'Semplifica il testo, un paragrafo alla volta',
    'Simplifica el texto, párrafo a párrafo',
    'Simplifica o texto, parágrafo a parágrafo',
  ),
  with: { artifact: '{{artifact}}' },
};

const questions: Step = {
  does: 'use',
  tool: 'question_lesson',
  when: ['artifact', 'questions'],
  unless: 'suggests',
  keeps: 'changed',
  words: words(
    'Écrit des questions sur la section',
    'Writes questions on the section',
    'Schreibt Fragen zum Abschnitt',
    'Scrive domande sulla sezione',
    'Escribe preguntas sobre la sección',
    'Escreve perguntas sobre a secção',
  ),
  with: { artifact: '{{artifact}}', section: '{{section}}' },
};

const SAYS = words(
  'J’ai proposé des phrases plus simples. Elles attendent votre décision.',
  'I’ve suggested simpler sentences. They wait for your decision.',
  'Ich habe einfachere Sätze vorgeschlagen. Sie warten auf Ihre Entscheidung.',
  'Ho proposto frasi più semplici. Aspettano la tua decisione.',
  'He propuesto frases más sencillas. Esperan tu decisión.',
  'Propus frases mais simples. Aguardam a sua decisão.',
);

const suggests: Step = {
  does: 'use',
  tool: 'suggest_simpler',
  when: ['artifact', 'simpler', 'suggests'],
  keeps: 'changed',
  words: words(
    'Propose des phrases plus simples',
    'Suggests simpler sentences',
    'Schlägt einfachere Sätze vor',
    'Propone frasi più semplici',
    'Propone frases más sencillas',
    'Propõe frases mais simples',
  ),
  with: { artifact: '{{artifact}}', says: SAYS },
};

const GROWN = words(
  'La leçon a une section de plus, à la fin. C’est un exemple écrit d’avance ; pour une section avec les faits de votre sujet, il me faudrait un modèle de langage.',
  'The lesson has one more section, at its end. It is a written example; for a section with the facts of your subject I’d need a language model.',
  'Die Lektion hat am Ende einen Abschnitt mehr. Es ist ein geschriebenes Beispiel; für einen Abschnitt mit den Tatsachen zu Ihrem Thema bräuchte ich ein Sprachmodell.',
  'La lezione ha una sezione in più, alla fine. È un esempio già scritto; per una sezione con i fatti del tuo argomento mi servirebbe un modello linguistico.',
  'La lección tiene una sección más, al final. Es un ejemplo ya escrito; para una sección con los datos de tu tema necesitaría un modelo de lenguaje.',
  'A lição tem mais uma secção, no fim. É um exemplo já escrito; para uma secção com os factos do seu tema seria preciso um modelo de linguagem.',
);
const SIMPLIFIED = words(
  'J’ai coupé de longues phrases et remplacé des tournures lourdes. Pour réécrire le reste, il me faudrait un modèle de langage.',
  'I’ve cut long sentences in two and replaced heavy phrases. To rewrite the rest I’d need a language model.',
  'Ich habe lange Sätze geteilt und schwerfällige Wendungen ersetzt. Um den Rest umzuschreiben, bräuchte ich ein Sprachmodell.',
  'Ho diviso le frasi lunghe e sostituito le espressioni pesanti. Per riscrivere il resto mi servirebbe un modello linguistico.',
  'He dividido frases largas y sustituido expresiones pesadas. Para reescribir el resto necesitaría un modelo de lenguaje.',
  'Dividi frases longas e substituí expressões pesadas. Para reescrever o resto seria preciso um modelo de linguagem.',
);
const QUESTIONED = words(
  'Les questions sont à la fin de la section. Je les ai tirées de ses phrases : relisez-les avant de les donner.',
  'The questions stand at the end of the section. I’ve made them of its sentences: read them before you hand them out.',
  'Die Fragen stehen am Ende des Abschnitts. Ich habe sie aus seinen Sätzen gemacht: Lesen Sie sie durch, bevor Sie sie weitergeben.',
  'Le domande sono alla fine della sezione. Le ho ricavate dalle sue frasi: rileggile prima di darle.',
  'Las preguntas están al final de la sección. Las he sacado de sus frases: reléelas antes de darlas.',
  'As perguntas estão no fim da secção. Foram tiradas das suas frases: convém relê-las antes de as dar.',
);
const NO_QUESTIONS = words(
  'Cette section dit encore trop peu pour en tirer des questions, ou mon travail a été annulé.',
  'This section says too little as yet to make questions of it, or my work was taken back.',
  'Dieser Abschnitt sagt noch zu wenig, um Fragen daraus zu machen, oder meine Arbeit wurde zurückgenommen.',
  'Questa sezione dice ancora troppo poco per ricavarne domande, oppure il mio lavoro è stato annullato.',
  'Esta sección aún dice muy poco para sacar preguntas, o se ha deshecho mi trabajo.',
  'Esta secção ainda diz pouco para dela tirar perguntas, ou o meu trabalho foi anulado.',
);
const UNCLEAR = words(
  'Sans modèle de langage, je sais écrire des questions sur une section, simplifier le texte ou ajouter une section. Que voulez-vous ?',
  'Without a language model I can write questions on a section, make the text simpler or add a section. What would you like?',
  'Ohne Sprachmodell kann ich Fragen zu einem Abschnitt schreiben, den Text vereinfachen oder einen Abschnitt hinzufügen. Was möchten Sie?',
  'Senza un modello linguistico so scrivere domande su una sezione, semplificare il testo o aggiungere una sezione. Che cosa vuoi?',
  'Sin un modelo de lenguaje sé escribir preguntas sobre una sección, simplificar el texto o añadir una sección. ¿Qué quieres?',
  'Sem um modelo de linguagem, sei escrever perguntas sobre uma secção, simplificar o texto ou acrescentar uma secção. O que prefere?',
);
const ONLY_SIMPLER = words(
  'Sans modèle de langage, je ne sais proposer que des phrases plus simples. Est-ce que je le fais ?',
  'Without a language model, simpler sentences are all that I can suggest. Shall I?',
  'Ohne Sprachmodell kann ich nur einfachere Sätze vorschlagen. Soll ich das tun?',
  'Senza un modello linguistico so proporre solo frasi più semplici. Lo faccio?',
  'Sin un modelo de lenguaje solo sé proponer frases más sencillas. ¿Lo hago?',
  'Sem um modelo de linguagem, só sei propor frases mais simples. Faço isso?',
);
const LEFT = words(
  'Je n’ai rien changé, ou pas tout : le texte est déjà simple, ou mon travail a été annulé.',
  'I’ve changed nothing, or not all of it: the text is simple already, or my work was taken back.',
  'Ich habe nichts geändert, oder nicht alles: Der Text ist schon einfach, oder meine Arbeit wurde zurückgenommen.',
  'Non ho cambiato nulla, o non tutto: il testo è già semplice, oppure il mio lavoro è stato annullato.',
  'No he cambiado nada, o no todo: el texto ya es sencillo, o se ha deshecho mi trabajo.',
  'Não mudei nada, ou não tudo: o texto já é simples, ou o meu trabalho foi anulado.',
);

/** What an agent does in a lesson that people write at the same time. */
export const workInLesson: Scenario = {
  name: 'workInLesson',
  title: 'Adds a section to an open lesson, asks questions on one, or makes its text simpler',
  skill: lessonSkill,
  suits: ({ open, asks, plain }) => open === 'dvf' && !asks && wantOf(plain) !== 'unclear',
  reads: (request): Known => ({
    title: titleFrom(request),
    section: '',
    [wantOf(request.plain)]: 'yes',
    ...(SUGGESTS.test(request.plain) && { suggests: 'yes' }),
  }),
  steps: [
    questions,
    grows,
    simplifies,
    suggests,
    ...answers(QUESTIONED, { when: ['changed', 'questions'] }),
    ...answers(NO_QUESTIONS, { when: 'questions', unless: ['changed', 'suggests'] }),
    ...answers(GROWN, { when: ['changed', 'grows'] }),
    ...answers(SAYS, { when: ['changed', 'suggests'] }),
    ...answers(SIMPLIFIED, { when: ['changed', 'simpler'], unless: 'suggests' }),
    ...answers(ONLY_SIMPLER, { when: 'suggests', unless: ['changed', 'simpler'] }),
    ...answers(UNCLEAR, { when: 'unclear', unless: 'suggests' }),
    ...answers(LEFT, { when: 'simpler', unless: 'changed' }),
    ...answers(LEFT, { when: 'grows', unless: ['changed', 'suggests'] }),
  ],
};

type Want = 'questions' | 'simpler' | 'grows' | 'unclear';

function wantOf(plain: string): Want {
  if (QUESTIONS.test(plain)) return 'questions';
  if (SIMPLER.test(plain)) return 'simpler';
  return ADDS.test(plain) ? 'grows' : 'unclear';
}

/** Says what came of it, in the comments too when it was called there. */
function answers(text: Words, condition: Pick<Step, 'when' | 'unless'>): Step[] {
  const when = [condition.when ?? []].flat();
  return [
    answersComment(text, { ...condition, when: ['comment', ...when] }),
    { does: 'say', words: text, ...condition },
  ];
}
