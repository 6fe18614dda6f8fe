import { answersComment } from '../../area/answersComment.ts';
import type { Scenario, Step, Words } from '../../area/scenario.ts';

/** In plain letters: somebody wants the open document looked over. */
const REVISES =
  /(?<!\p{L})(revis\p{L}*|review|proofread|correct\p{L}*|edit|improve|comment|look (it |this |that )?over|reli[st]\p{L}*|corrige\p{L}*|ameliore\p{L}*|commente\p{L}*|uberarbeit\p{L}*|korrigier\p{L}*|verbesser\p{L}*|kommentier\p{L}*|gegenlesen|rivedi|correggi|migliora|commenta|mejora|comenta|melhora\p{L}*)(?!\p{L})/u;

const DONE: Words = {
  en: 'I’ve looked over the document. What I would change is marked in the text, for you to accept or reject piece by piece, and on two passages I’ve left a comment. To do exactly what you say, I’d need a language model.',
  fr: 'J’ai relu le document. Ce que je changerais est marqué dans le texte, à accepter ou à refuser point par point, et deux passages portent un commentaire. Pour faire exactement ce que vous dites, il me faudrait un modèle de langage.',
  de: 'Ich habe das Dokument durchgesehen. Was ich ändern würde, ist im Text markiert; Sie nehmen es Stück für Stück an oder lehnen es ab. Zu zwei Stellen steht ein Kommentar. Um genau das zu tun, was Sie sagen, bräuchte ich ein Sprachmodell.',
  it: 'Ho riletto il documento. Quello che cambierei è segnato nel testo, da accettare o rifiutare punto per punto, e su due passaggi c’è un commento. Per fare esattamente quello che dici mi servirebbe un modello linguistico.',
  es: 'He repasado el documento. Lo que yo cambiaría está marcado en el texto, para aceptarlo o rechazarlo punto por punto, y en dos pasajes hay un comentario. Para hacer exactamente lo que dices, necesitaría un modelo de lenguaje.',
  pt: 'Revi o documento. O que eu mudaria está assinalado no texto, para aceitar ou rejeitar ponto por ponto, e duas passagens têm um comentário. Para fazer exatamente o que foi pedido, precisaria de um modelo de linguagem.',
};

const NOT_DONE: Words = {
  en: 'I found nothing to revise there. Open a Word document beside the conversation that you may change, and I look it over.',
  fr: 'Je n’y ai rien trouvé à relire. Ouvrez à côté de la conversation un document Word que vous pouvez modifier, et je le relirai.',
  de: 'Ich habe dort nichts zum Durchsehen gefunden. Öffnen Sie neben der Unterhaltung ein Word-Dokument, das Sie ändern dürfen, dann sehe ich es durch.',
  it: 'Non ho trovato nulla da rivedere. Apri accanto alla conversazione un documento Word che puoi modificare e lo rileggerò.',
  es: 'No he encontrado nada que repasar. Abre junto a la conversación un documento de Word que puedas cambiar, y lo repasaré.',
  pt: 'Não encontrei nada para rever. Com um documento Word aberto ao lado da conversa, e com direito a alterá-lo, posso revê-lo.',
};

const looksOver = (after: number): Step => ({
  does: 'use',
  tool: 'look_over_word_document',
  when: 'artifact',
  keeps: 'revised',
  words: {
    en: 'Looks over the document',
    fr: 'Relit le document',
    de: 'Sieht das Dokument durch',
    it: 'Rilegge il documento',
    es: 'Repasa el documento',
    pt: 'Revê o documento',
  },
  with: {
    artifact: '{{artifact}}',
    after,
    summary: {
      en: 'Proposals and two comments',
      fr: 'Des propositions et deux commentaires',
      de: 'Vorschläge und zwei Kommentare',
      it: 'Proposte e due commenti',
      es: 'Propuestas y dos comentarios',
      pt: 'Propostas e dois comentários',
    },
  },
});

const ends: readonly Step[] = [
  { does: 'say', when: 'revised', words: DONE },
  { does: 'say', unless: 'revised', words: NOT_DONE },
];

/** Revises the Word document beside the conversation, or the one in whose comments somebody called. */
export const reviseWord: Scenario = {
  name: 'reviseWord',
  title: 'Proposes changes in the open Word document, and comments on two passages',
  suits: ({ open, plain, changes, asks }) =>
    open === 'docx' && !asks && (changes || REVISES.test(plain)),
  steps: [
    looksOver(0),
    answersComment(DONE, { when: ['comment', 'revised'] }),
    answersComment(NOT_DONE, { when: 'comment', unless: 'revised' }),
    ...ends,
  ],
};

const SECONDS = 15;

/** Two write in one file at the same time: whoever saves later has to decide whose text stands. */
export const reviseWordMeanwhile: Scenario = {
  name: 'reviseWordMeanwhile',
  title: `Writes in the open Word document after ${SECONDS} seconds, while you write there too`,
  steps: [
    {
      does: 'say',
      when: 'artifact',
      words: {
        en: `Go on writing in the document, without a pause. In ${SECONDS} seconds I write in it too.`,
        fr: `Continuez d’écrire dans le document, sans pause. Dans ${SECONDS} secondes, j’y écris aussi.`,
        de: `Schreiben Sie im Dokument weiter, ohne Pause. In ${SECONDS} Sekunden schreibe ich auch darin.`,
        it: `Continua a scrivere nel documento, senza pause. Tra ${SECONDS} secondi ci scrivo anch’io.`,
        es: `Sigue escribiendo en el documento, sin pausa. En ${SECONDS} segundos escribo yo también en él.`,
        pt: `O melhor é continuar a escrever no documento, sem pausas. Dentro de ${SECONDS} segundos, escrevo lá também.`,
      },
    },
    looksOver(SECONDS),
    ...ends,
  ],
};
