/** A word and its place in a text, in units of strings. */
export interface PlacedWord {
  word: string;
  start: number;
  end: number;
}

const WORD = /[\p{L}\p{M}\u00ad]+(?:['’\u2011-][\p{L}\p{M}\u00ad]+)*/gu;
/** Addresses, names of files and of people who are meant, numbers with their units. */
const NO_WORDS = /[@_\d\\]|:\/\/|\p{L}\.\p{L}/u;
/** Short forms and names such as “KPI” and “GmbH”, which stand in no dictionary. */
const NAME = /^[\p{Lu}\p{M}]{2,}$|\p{Ll}\p{Lu}/u;

/** The words of a text that a dictionary can know. */
export function* wordsOf(text: string): Generator<PlacedWord> {
  for (const { 0: piece, index } of text.matchAll(/\S+/g)) {
    if (NO_WORDS.test(piece)) continue;
    for (const { 0: word, index: within } of piece.matchAll(WORD)) {
      const start = index + within;
      if (!NAME.test(word)) yield { word, start, end: start + word.length };
    }
  }
}
