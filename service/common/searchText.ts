/** A text without capitals and accents, as people search it: "Cœur d’été" becomes "coeur d’ete". */
export function searchText(text: string): string {
  return text
    .normalize('NFKD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .replace(/[ßœæ]/g, spellOut)
    .replace(/\s+/g, ' ')
    .trim();
}

/** For a long text that goes into an index, which takes care of capitals and accents itself. */
export function indexedText(text: string): string {
  return text.replace(/[ßœŒæÆ]/g, spellOut);
}

const SPELLED: Readonly<Record<string, string>> = { ß: 'ss', œ: 'oe', æ: 'ae' };
const spellOut = (letter: string) => SPELLED[letter.toLowerCase()] ?? letter;

/**
 * The same search for the index of what was said: all words, the last one perhaps not written out
 * yet. A letter or two find nothing there, as nearly everything has them.
 */
export function matchOf(text: string): string {
  const words = wordsOf(text);
  const tells = words.some((word) => word.length > 2);
  return tells ? `${words.map((word) => `"${word}"`).join(' ')}*` : '""';
}

/** What is searched by itself: letters and digits that stand together. */
export function wordsOf(text: string): string[] {
  return searchText(text).match(/[\p{L}\p{N}]+/gu) ?? [];
}
