import { answersComment } from '../../area/answersComment.ts';
import type { Known, Request, Scenario, Step, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { lessonSkill } from '../lessonSkill.ts';

// In plain letters.

const SIMPLER =
  /(?<!\p{L})(simpler|easier|simplif\p{L}+|plain(er)?|plus (simple|facile)s?|einfacher\p{L}*|leichter\p{L}*|vereinfach\p{L}*|semplific\p{L}+|piu (semplic|facil)\p{L}+|mas (sencill|simple|facil)\p{L}*|mais (simples|facil|faceis))(?!\p{L})/u;
const ADDS =
  /(?<!\p{L})(add|append|ajoute[rz]?|fuge?n?|erganz\p{L}*|aggiung\p{L}+|anad\p{L}+|agreg\p{L}+|acrescent\p{L}+|adicion\p{L}+)(?!\p{L})/u;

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
  when: 'artifact',
  unless: 'simpler',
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
  title: 'Adds a section to an open lesson, or makes its text simpler',
  skill: lessonSkill,
  suits: ({ open, asks, plain }) =>
    open === 'dvf' && !asks && (SIMPLER.test(plain) || ADDS.test(plain)),
  reads: (request): Known => ({
    title: titleFrom(request),
    ...(SIMPLER.test(request.plain) && { simpler: 'yes' }),
  }),
  steps: [
    grows,
    simplifies,
    answersComment(GROWN, { when: ['comment', 'changed'], unless: 'simpler' }),
    answersComment(SIMPLIFIED, { when: ['comment', 'changed', 'simpler'] }),
    answersComment(LEFT, { when: 'comment', unless: 'changed' }),
    { does: 'say', when: 'changed', unless: 'simpler', words: GROWN },
    { does: 'say', when: ['changed', 'simpler'], words: SIMPLIFIED },
    { does: 'say', unless: 'changed', words: LEFT },
  ],
};
