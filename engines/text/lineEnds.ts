import { LineBreaker } from 'linebreak';
import { scriptOf } from './characters.ts';

/**
 * 1 where a line can end before the letter of that place. Office programs differ from the common rules in two ways:
 * they keep words with a slash whole, and end lines behind a hyphen also before a digit.
 */
export function lineEnds(text: string, hangulWords: boolean): Uint8Array {
  const ends = new Uint8Array(text.length + 1);
  if (isPlain(text)) markPlainEnds(text, ends);
  else for (const place of endsByRules(text)) ends[place] = 1;
  if (UNPARTED.test(text)) markWordEnds(text, ends);
  if (text.includes('/')) {
    for (const { index } of text.matchAll(/\/(?! )/g)) ends[index + 1] = 0;
  }
  if (text.includes('-')) {
    for (const { index } of text.matchAll(/(?<=[\p{L}\d])-(?=\d)/gu)) ends[index + 1] = 1;
  }
  if (hangulWords) {
    const isHangul = (at: number) => scriptOf(text.charCodeAt(at)) === 'hangul';
    for (let at = 1; at < text.length; at += 1) {
      if (ends[at] && isHangul(at - 1) && isHangul(at)) ends[at] = 0;
    }
  }
  return ends;
}

/** Letters of Thai, Lao, Burmese and Khmer, whose words have no blanks between them. */
const UNPARTED = /[\u0e01-\u0eff\u1000-\u109f\u1780-\u17ff]/;
/** Made for the first such text: it takes some milliseconds. */
let words: Intl.Segmenter | undefined;

function markWordEnds(text: string, ends: Uint8Array): void {
  words ??= new Intl.Segmenter('th', { granularity: 'word' });
  for (const { index } of words.segment(text)) {
    // Signs stay with the word before them.
    const isWithin = /^\p{Lo}$/u.test(text.charAt(index)) && UNPARTED.test(text.charAt(index - 1));
    if (isWithin && UNPARTED.test(text.charAt(index))) ends[index] = 1;
  }
}

/** Without tabs and breaks, and of letters that every font has. */
export const isPlain = (text: string) => /^[ -~]*$/.test(text);

/** The common rules. */
export function endsByRules(text: string): number[] {
  const places: number[] = [];
  const breaker = new LineBreaker(text);
  for (let next = breaker.nextBreak(); next; next = breaker.nextBreak()) places.push(next.position);
  return places;
}

const BLANK = 0x20;
const SIMPLE = /^[A-Za-z0-9.,;:']*$/;
const OPENING = '([{';
const CLOSING = ')]}!?/';
const BETWEEN = '.,;:';

/** The common rules too, a good deal faster: in plain text most words have no end within. */
export function markPlainEnds(text: string, ends: Uint8Array): void {
  for (let at = 0; at < text.length;) {
    let wordEnd = text.indexOf(' ', at);
    if (wordEnd < 0) wordEnd = text.length;
    const word = text.slice(at, wordEnd);
    if (!SIMPLE.test(word)) {
      for (const place of endsByRules(word)) if (place < word.length) ends[at + place] = 1;
    }
    let next = wordEnd;
    while (text.charCodeAt(next) === BLANK) next += 1;
    if (next > wordEnd && !holdsTogether(text, wordEnd, next)) ends[next] = 1;
    at = next;
  }
  ends[text.length] = 1;
}

function holdsTogether(text: string, blank: number, next: number): boolean {
  const sign = text[next] ?? ' ';
  if (CLOSING.includes(sign) || (blank > 0 && OPENING.includes(text[blank - 1] ?? ' ')))
    return true;
  return BETWEEN.includes(sign) && !/^\d/.test(text.slice(next + 1, next + 2));
}
