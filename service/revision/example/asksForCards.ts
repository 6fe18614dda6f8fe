import type { Request } from '../../area/scenario.ts';

// All in plain letters.

const CARDS =
  /(?<!\p{L})(flash ?cards?|(revision|study|index) cards|cards to (revise|learn|study)|cartes? (de revision|de memorisation|memoire|a reviser|pour (reviser|apprendre))|jeu de cartes|lernkarten|karteikarten|kartenstapel|karten zum (lernen|wiederholen)|(carte|schede) (di ripasso|da ripassare|per (ripassare|studiare))|mazzo di carte|tarjetas (de (repaso|estudio)|para (repasar|estudiar))|mazo de tarjetas|cartoes (de (revisao|estudo)|para (rever|estudar))|baralho de cartoes)(?!\p{L})/u;

const ONE_CARD = /(?<!\p{L})(card|carte|karte|carta|tarjeta|cartao) \d+(?!\d)/u;
const AGAIN =
  /(?<!\p{L})(again|anew|refai\p{L}*|refaire|neu|nochmals?|rifa\p{L}*|reha\p{L}+|refa[zc]\p{L}*)/u;

const NEWER =
  /(?<!\p{L})(up to date|update|new(er)? version|a jour|nouvelle version|(neuesten|neusten) stand|neue (version|fassung)|aktualisier\p{L}*|aggiorna\p{L}*|nuova versione|actuali[sz]a\p{L}*|nueva version|atualiza\p{L}*|nova versao)(?!\p{L})/u;

/** Whoever pastes a text says first what they want; the text may speak of anything. */
const MOST_SAID = 200;
const saidIn = ({ plain }: Request) => plain.slice(0, MOST_SAID);

export const asksForCardAgain = (request: Request): boolean =>
  ONE_CARD.test(saidIn(request)) && AGAIN.test(saidIn(request));

export const asksForNewerCards = (request: Request): boolean =>
  CARDS.test(saidIn(request)) && NEWER.test(saidIn(request));

export const asksForCards = (request: Request): boolean =>
  !request.asks && CARDS.test(saidIn(request));

const SHORTEST_TEXT = 80;

/** The text that stands in a request, after a colon: "Make flashcards of this: …". */
export function pastedIn({ text }: Request): string {
  const [, pasted = ''] = /^[^:]{0,200}:\s*(.+)$/su.exec(text) ?? [];
  return pasted.length >= SHORTEST_TEXT ? pasted : '';
}
