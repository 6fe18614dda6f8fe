import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Words } from '../../area/scenario.ts';

/** A handout that suits any subject: it leads learners to find out for themselves. */
interface Handout {
  title: string;
  sentence: [heading: string, text: string];
  picture: [heading: string, text: string, alt: string];
  find: [heading: string, ...questions: string[]];
  tell: [heading: string, text: string];
  check: [heading: string, ...lines: string[]];
}

const handouts: Readonly<Record<Locale, Handout>> = {
  en: {
    title: '{{title}}: handout',
    sentence: [
      'In one sentence',
      'What is it about? Write it in your own words, and read it aloud to somebody who has never heard of it.',
    ],
    picture: [
      'In one picture',
      'Four questions lead into every subject. Note a word or two at each before you read on.',
      'Four questions about {{title}}',
    ],
    find: [
      'Three things to find out',
      'Where do we meet it in everyday life?',
      'What would be different without it?',
      'What do people often get wrong about it?',
    ],
    tell: [
      'To take home',
      'Explain it to somebody today. Where you get stuck, there is more to read.',
    ],
    check: [
      'Check yourself',
      'I can say it in one sentence.',
      'I can name an example from my own life.',
      'I know one question that is still open.',
    ],
  },
  fr: {
    title: '{{title}} : aide-mémoire',
    sentence: [
      'En une phrase',
      'De quoi s’agit-il ? Écrivez-le avec vos mots, puis lisez-le à quelqu’un qui n’en a jamais entendu parler.',
    ],
    picture: [
      'En une image',
      'Quatre questions ouvrent tous les sujets. Notez un mot ou deux à chacune avant de lire la suite.',
      'Quatre questions : {{title}}',
    ],
    find: [
      'Trois choses à découvrir',
      'Où le rencontre-t-on dans la vie de tous les jours ?',
      'Qu’est-ce qui serait différent sans cela ?',
      'Sur quel point se trompe-t-on souvent ?',
    ],
    tell: [
      'À emporter',
      'Expliquez-le à quelqu’un aujourd’hui. Là où vous hésitez, il reste à lire.',
    ],
    check: [
      'Où en suis-je ?',
      'Je peux le dire en une phrase.',
      'Je connais un exemple tiré de ma vie.',
      'Je connais une question encore ouverte.',
    ],
  },
  de: {
    title: '{{title}}: Merkblatt',
    sentence: [
      'In einem Satz',
      'Worum geht es? Schreiben Sie es mit eigenen Worten und lesen Sie es jemandem vor, der noch nie davon gehört hat.',
    ],
    picture: [
      'In einem Bild',
      'Vier Fragen führen in jedes Thema. Notieren Sie bei jeder ein, zwei Wörter, bevor Sie weiterlesen.',
      'Vier Fragen: {{title}}',
    ],
    find: [
      'Drei Dinge zum Herausfinden',
      'Wo begegnet es uns im Alltag?',
      'Was wäre ohne es anders?',
      'Was wird dabei oft falsch verstanden?',
    ],
    tell: [
      'Zum Mitnehmen',
      'Erklären Sie es heute jemandem. Wo Sie stocken, lohnt sich das Weiterlesen.',
    ],
    check: [
      'Kann ich das?',
      'Ich kann es in einem Satz sagen.',
      'Ich kenne ein Beispiel aus meinem Leben.',
      'Ich kenne eine Frage, die noch offen ist.',
    ],
  },
  it: {
    title: '{{title}}: promemoria',
    sentence: [
      'In una frase',
      'Di che cosa si tratta? Scrivilo con parole tue e leggilo a qualcuno che non ne ha mai sentito parlare.',
    ],
    picture: [
      'In un’immagine',
      'Quattro domande aprono ogni argomento. Annota una o due parole per ciascuna prima di continuare.',
      'Quattro domande: {{title}}',
    ],
    find: [
      'Tre cose da scoprire',
      'Dove lo incontriamo nella vita di tutti i giorni?',
      'Che cosa sarebbe diverso senza?',
      'Su che cosa ci si sbaglia spesso?',
    ],
    tell: [
      'Da portare a casa',
      'Spiegalo oggi a qualcuno. Dove ti blocchi, c’è ancora da leggere.',
    ],
    check: [
      'A che punto sono?',
      'So dirlo in una frase.',
      'Conosco un esempio preso dalla mia vita.',
      'Conosco una domanda ancora aperta.',
    ],
  },
  es: {
    title: '{{title}}: ficha',
    sentence: [
      'En una frase',
      '¿De qué se trata? Escríbelo con tus palabras y léeselo a alguien que nunca haya oído hablar de ello.',
    ],
    picture: [
      'En una imagen',
      'Cuatro preguntas abren cualquier tema. Anota una o dos palabras en cada una antes de seguir.',
      'Cuatro preguntas: {{title}}',
    ],
    find: [
      'Tres cosas por descubrir',
      '¿Dónde lo encontramos en la vida diaria?',
      '¿Qué sería diferente sin ello?',
      '¿En qué se equivoca la gente a menudo?',
    ],
    tell: ['Para llevar', 'Explícaselo hoy a alguien. Donde te atasques, queda algo por leer.'],
    check: [
      '¿Cómo voy?',
      'Puedo decirlo en una frase.',
      'Conozco un ejemplo de mi propia vida.',
      'Conozco una pregunta que sigue abierta.',
    ],
  },
  pt: {
    title: '{{title}}: ficha',
    sentence: [
      'Numa frase',
      'De que se trata? Escrever com palavras próprias e ler em voz alta a alguém que nunca ouviu falar disto.',
    ],
    picture: [
      'Numa imagem',
      'Quatro perguntas abrem qualquer tema. Anotar uma ou duas palavras em cada uma antes de continuar.',
      'Quatro perguntas: {{title}}',
    ],
    find: [
      'Três coisas para descobrir',
      'Onde o encontramos no dia a dia?',
      'O que seria diferente sem isto?',
      'Em que é que as pessoas se enganam muitas vezes?',
    ],
    tell: ['Para levar', 'Explicar hoje a alguém. Onde custar, ainda há que ler.'],
    check: [
      'Como estou?',
      'Consigo dizê-lo numa frase.',
      'Conheço um exemplo da minha vida.',
      'Conheço uma pergunta ainda em aberto.',
    ],
  },
};

export const PICTURE = 'questions-{{file}}.svg';

const wordsOf = (write: (handout: Handout) => string): Words => ({
  en: write(handouts.en),
  fr: write(handouts.fr),
  de: write(handouts.de),
  it: write(handouts.it),
  es: write(handouts.es),
  pt: write(handouts.pt),
});
const list = (sign: string, lines: readonly string[]) =>
  lines.map((line) => `${sign} ${line}`).join('\n');

const beginningOf = ({ title, sentence, picture }: Handout) =>
  `# ${title}\n\n## ${sentence[0]}\n\n${sentence[1]}\n\n## ${picture[0]}\n\n${picture[1]}\n\n![${picture[2]}](${PICTURE})`;
const endOf = ({ find: [heading, ...questions], tell }: Handout) =>
  `## ${heading}\n\n${list('1.', questions)}\n\n## ${tell[0]}\n\n${tell[1]}`;

export const TITLE = wordsOf(({ title }) => title);
/** Two sections, and the other two. */
export const BEGINNING = wordsOf(beginningOf);
export const END = wordsOf(endOf);
export const WHOLE = wordsOf((handout) => `${beginningOf(handout)}\n\n${endOf(handout)}`);
/** What is added when somebody wants more of it. */
export const CHECK = wordsOf(
  ({ check: [heading, ...lines] }) => `## ${heading}\n\n${list('-', lines)}`,
);
