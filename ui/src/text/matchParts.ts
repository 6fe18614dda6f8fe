import { foldDiacritics } from './foldDiacritics.ts';

export interface TextPart {
  text: string;
  match: boolean;
}

/** Splits a text at the first place where the query is found, whatever the accents and the case. */
export function matchParts(text: string, query: string): TextPart[] {
  const sought = foldDiacritics(query);
  const found = sought.trim() === '' ? -1 : foldDiacritics(text).indexOf(sought);
  if (found === -1) return [{ text, match: false }];

  const origins = originsOf(text);
  const start = origins[found] ?? 0;
  const last = origins[found + sought.length - 1] ?? start;
  const end = origins.find((origin) => origin > last) ?? text.length;
  return [
    { text: text.slice(0, start), match: false },
    { text: text.slice(start, end), match: true },
    { text: text.slice(end), match: false },
  ].filter((part) => part.text !== '');
}

/**
 * For each character of the folded text, where its letter begins in the text. Folding changes the
 * length of a text whose accents stand apart (file names of a Mac) and of Korean.
 */
function originsOf(text: string): number[] {
  const origins: number[] = [];
  let at = 0;
  for (const letter of text) {
    for (let count = foldDiacritics(letter).length; count > 0; count -= 1) origins.push(at);
    at += letter.length;
  }
  return origins;
}
