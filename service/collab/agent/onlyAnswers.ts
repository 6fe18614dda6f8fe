import { answersComment } from '../../area/answersComment.ts';
import type { Scenario, Words } from '../../area/scenario.ts';

const NOTHING_DONE: Words = {
  en: 'I’ve changed nothing here. To answer this, or to do what you ask, I’d need a language model.',
  fr: 'Je n’ai rien changé ici. Pour y répondre, ou pour faire ce que vous demandez, il me faudrait un modèle de langage.',
  de: 'Ich habe hier nichts geändert. Um darauf zu antworten oder zu tun, worum Sie bitten, bräuchte ich ein Sprachmodell.',
  it: 'Qui non ho cambiato nulla. Per rispondere, o per fare quello che chiedi, mi servirebbe un modello linguistico.',
  es: 'Aquí no he cambiado nada. Para responder, o para hacer lo que pides, necesitaría un modelo de lenguaje.',
  pt: 'Não alterei nada aqui. Para responder, ou para fazer o que foi pedido, precisaria de um modelo de linguagem.',
};

/** What an agent does that was called in a comment on a workbook or a presentation, which only a model can change. */
export const onlyAnswers: Scenario = {
  name: 'onlyAnswers',
  title: 'Answers a comment, and changes nothing',
  steps: [answersComment(NOTHING_DONE), { does: 'say', words: NOTHING_DONE }],
};
