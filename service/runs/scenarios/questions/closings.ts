/*
 * Holds the closing sentences that the asking scenarios share, and a helper that ties steps to an
 * answer. Which sentence fits after a yes depends on what the scenario did: one says outright that
 * nothing outside the conversation has changed, the other leaves the result to the steps above it.
 */
import type { Step, Words } from '../../../area/scenario.ts';

/** Ends a scenario that asked for a yes and got it. */
export const AGREED: Words = {
  en: 'You agreed, so it went ahead. Nothing outside this conversation has changed.',
  fr: 'Vous avez accepté, l’agent a donc continué. Rien n’a changé en dehors de cette conversation.',
  de: 'Sie haben zugestimmt, also ging es weiter. Ausserhalb dieser Unterhaltung hat sich nichts geändert.',
  it: 'Hai accettato, quindi si è andati avanti. Fuori da questa conversazione non è cambiato nulla.',
  es: 'Has aceptado, así que ha seguido adelante. Fuera de esta conversación no ha cambiado nada.',
  pt: 'Aceitou, por isso o agente continuou. Fora desta conversa nada mudou.',
};

/** The same where something was done outside of the conversation, or refused there. */
export const WENT_AHEAD: Words = {
  en: 'You agreed, so I went ahead. The steps above say what came of it.',
  fr: 'Vous avez accepté, j’ai donc continué. Les étapes ci-dessus disent ce qu’il en est.',
  de: 'Sie haben zugestimmt, also habe ich weitergemacht. Was daraus wurde, steht in den Schritten oben.',
  it: 'Hai accettato, quindi ho proseguito. I passaggi qui sopra dicono com’è andata.',
  es: 'Has aceptado, así que he seguido adelante. Los pasos de arriba dicen cómo ha ido.',
  pt: 'Aceitou, por isso avancei. Os passos acima dizem o que resultou.',
};

/**
 * Promises that nothing has changed, so it belongs only where no step has acted before it.
 */
export const REFUSED: Words = {
  en: 'You said no, so everything stays as it was.',
  fr: 'Vous avez refusé : tout reste comme avant.',
  de: 'Sie haben abgelehnt: Alles bleibt, wie es war.',
  it: 'Hai rifiutato: tutto resta com’era.',
  es: 'Has dicho que no: todo queda como estaba.',
  pt: 'Recusou: tudo fica como estava.',
};

/** Steps that are only taken after a yes. */
export function ifAgreed(answer: string, steps: readonly Step[]): Step[] {
  // Copies each step, so the list passed in stays as it was. The condition is written last and
  // replaces a when the step already had; an unless is kept.
  return steps.map((step) => ({ ...step, when: answer }));
}
