import { answersComment } from '../../area/answersComment.ts';
import { drawsPicture } from '../../area/drawsPicture.ts';
import type { Scenario, Step, Words } from '../../area/scenario.ts';
import { BEGINNING, CHECK, END, PICTURE, TITLE, WHOLE } from './handoutWords.ts';
import { QUESTION_PICTURE } from './questionPicture.ts';

const WRITES: Words = {
  en: 'Writes the handout',
  fr: 'Rédige l’aide-mémoire',
  de: 'Schreibt das Merkblatt',
  it: 'Scrive il promemoria',
  es: 'Escribe la ficha',
  pt: 'Escreve a ficha',
};

const DRAWS = drawsPicture(PICTURE, QUESTION_PICTURE);

const write = (text: Words, more = false): Step => ({
  does: 'use',
  tool: 'write_document',
  words: WRITES,
  with: { title: TITLE, text, pictures: [PICTURE], more },
});

const HANDOUT =
  /(?<!\p{L})(handouts?|hand-outs?|fact ?sheets?|aide-memoires?|fiche(?! de travail)|merkbl[a]tt\p{L}*|handzettel|promemoria|scheda informativa|ficha(?! de trabajo| de trabalho))(?!\p{L})/u;

/** Writes a document while the person reads along. */
export const handout: Scenario = {
  name: 'handout',
  title: 'Writes a handout with a picture, section by section',
  suits: ({ plain, open, changes }) => HANDOUT.test(plain) && !(open === 'md' && changes),
  steps: [
    {
      does: 'think',
      words: {
        en: 'A handout on “{{subject}}”. It fits on one page: a sentence, a picture with room to write, three questions, and something to take home.',
        fr: 'Un aide-mémoire : « {{subject}} ». Il tient sur une page : une phrase, une image à compléter, trois questions et quelque chose à emporter.',
        de: 'Ein Merkblatt zu «{{subject}}». Es hat auf einer Seite Platz: ein Satz, ein Bild zum Ausfüllen, drei Fragen und etwas zum Mitnehmen.',
        it: 'Un promemoria: «{{subject}}». Sta in una pagina: una frase, un’immagine da completare, tre domande e qualcosa da portare a casa.',
        es: 'Una ficha: «{{subject}}». Cabe en una página: una frase, una imagen para completar, tres preguntas y algo para llevar.',
        pt: 'Uma ficha: «{{subject}}». Cabe numa página: uma frase, uma imagem para completar, três perguntas e algo para levar.',
      },
    },
    DRAWS,
    write(WHOLE),
    {
      does: 'say',
      words: {
        en: 'The handout on **{{subject}}** is ready. It is a written example that suits any subject; the facts come from you. Tell me what to add while you have it open, and I change this one.',
        fr: 'L’aide-mémoire est prêt (**{{subject}}**). C’est un exemple écrit d’avance, valable pour n’importe quel sujet ; les faits viennent de vous. Dites-moi ce qu’il faut ajouter pendant qu’il est ouvert, et je le modifie.',
        de: 'Das Merkblatt zu **{{subject}}** ist bereit. Es ist ein geschriebenes Beispiel, das zu jedem Thema passt; die Tatsachen kommen von Ihnen. Sagen Sie mir, was fehlt, solange es offen ist, dann ändere ich dieses.',
        it: 'Il promemoria è pronto (**{{subject}}**). È un esempio già scritto, adatto a qualsiasi argomento; i fatti li metti tu. Dimmi che cosa aggiungere mentre è aperto, e modifico questo.',
        es: 'La ficha está lista (**{{subject}}**). Es un ejemplo ya escrito que sirve para cualquier tema; los datos los pones tú. Dime qué añadir mientras está abierta, y cambio esta misma.',
        pt: 'A ficha está pronta (**{{subject}}**). É um exemplo já escrito que serve para qualquer tema; os factos vêm de quem a usa. Com ela aberta, basta dizer o que falta, e eu mudo esta mesma.',
      },
    },
  ],
};

const ADDS =
  /^(add|ajoute\p{L}*|erganz\p{L}*|fug\p{L}*|aggiung\p{L}*|anad\p{L}*|acrescent\p{L}*)\b/u;

const ADDED: Words = {
  en: 'I’ve added a section to the text that you have open: three sentences with which learners check themselves. To do exactly what you say, I’d need a language model. The version before stays in the list of versions.',
  fr: 'J’ai ajouté une partie au texte ouvert : trois phrases avec lesquelles on fait le point. Pour faire exactement ce que vous dites, il me faudrait un modèle de langage. La version d’avant reste dans la liste des versions.',
  de: 'Ich habe den offenen Text um einen Abschnitt ergänzt: drei Sätze, mit denen man sich selbst prüft. Um genau das zu tun, was Sie sagen, bräuchte ich ein Sprachmodell. Die Version davor bleibt in der Liste der Versionen.',
  it: 'Ho aggiunto una parte al testo aperto: tre frasi con cui verificarsi. Per fare esattamente quello che dici mi servirebbe un modello linguistico. La versione di prima resta nell’elenco delle versioni.',
  es: 'He añadido un apartado al texto abierto: tres frases para comprobar lo aprendido. Para hacer exactamente lo que dices, necesitaría un modelo de lenguaje. La versión anterior sigue en la lista de versiones.',
  pt: 'Acrescentei uma parte ao texto aberto: três frases para verificar o que se aprendeu. Para fazer exatamente o que foi pedido, precisaria de um modelo de linguagem. A versão anterior continua na lista de versões.',
};

/** Changes the text that the person has beside the conversation. */
export const improveText: Scenario = {
  name: 'improveText',
  title: 'Adds to the text beside the conversation',
  suits: ({ open, plain, changes, asks }) =>
    open === 'md' && !asks && (changes || ADDS.test(plain)),
  steps: [
    {
      does: 'use',
      tool: 'change_document',
      when: 'artifact',
      keeps: 'changed',
      words: {
        en: 'Adds a section',
        fr: 'Ajoute une partie',
        de: 'Ergänzt einen Abschnitt',
        it: 'Aggiunge una parte',
        es: 'Añade un apartado',
        pt: 'Acrescenta uma parte',
      },
      with: {
        artifact: '{{artifact}}',
        add: CHECK,
        summary: {
          en: 'A section to check oneself',
          fr: 'Une partie pour faire le point',
          de: 'Ein Abschnitt zur Selbstkontrolle',
          it: 'Una parte per verificarsi',
          es: 'Un apartado para comprobarse',
          pt: 'Uma parte para fazer o ponto da situação',
        },
      },
    },
    answersComment(ADDED, { when: ['comment', 'changed'] }),
    { does: 'say', when: 'changed', words: ADDED },
    {
      does: 'say',
      unless: 'changed',
      words: {
        en: 'Open a text beside the conversation, and I add to it.',
        fr: 'Ouvrez un texte à côté de la conversation, et je le compléterai.',
        de: 'Öffnen Sie neben der Unterhaltung einen Text, dann ergänze ich ihn.',
        it: 'Apri un testo accanto alla conversazione e lo completerò.',
        es: 'Abre un texto junto a la conversación y lo completaré.',
        pt: 'Com um texto aberto ao lado da conversa, posso completá-lo.',
      },
    },
  ],
};

/** Breaks off in the middle: what was written stays. */
export const handoutBreaksOff: Scenario = {
  name: 'handoutBreaksOff',
  title: 'Writes a handout, and breaks off halfway',
  steps: [
    DRAWS,
    write(BEGINNING, true),
    { does: 'fail', failure: { runErrorKind: 'backend_refused' }, words: 'It broke off' },
  ],
};

/** Needs to know something before it can go on. */
export const handoutWaits: Scenario = {
  name: 'handoutWaits',
  title: 'Writes a handout, and asks before it goes on',
  steps: [
    DRAWS,
    write(BEGINNING, true),
    {
      does: 'ask',
      answer: 'readers',
      words: {
        en: 'Who will read the handout?',
        fr: 'Qui lira l’aide-mémoire ?',
        de: 'Wer liest das Merkblatt?',
        it: 'Chi leggerà il promemoria?',
        es: '¿Quién leerá la ficha?',
        pt: 'Quem vai ler a ficha?',
      },
    },
    write(END),
    {
      does: 'say',
      words: {
        en: 'The handout is complete. Its readers: {{readers}}',
        fr: 'L’aide-mémoire est complet. Ses lecteurs : {{readers}}',
        de: 'Das Merkblatt ist vollständig. Wer es liest: {{readers}}',
        it: 'Il promemoria è completo. Chi lo legge: {{readers}}',
        es: 'La ficha está completa. Quién la lee: {{readers}}',
        pt: 'A ficha está completa. Quem a lê: {{readers}}',
      },
    },
  ],
};
