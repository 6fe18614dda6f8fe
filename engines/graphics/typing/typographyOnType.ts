import type { TextEngine } from '../canvas/canvasEngine.ts';
import { isInAddress, letterBefore } from './markdownOnType.ts';
import { dress, lineAt, lookOf, replace, writingOf, type Writing } from './writing.ts';

/** Whole signs in the place of others, when the last letter completes them. */
const SIGNS: readonly (readonly [typed: RegExp, sign: string])[] = [
  [/(?<!-)---$/, '—'],
  [/(?<!\.)\.\.\.$/, '…'],
  [/\(c\)$/i, '©'],
  [/\(r\)$/i, '®'],
  [/\(tm\)$/i, '™'],
];

/** After each letter: gives dashes, dots, quotes and addresses their form. */
export function typographyOnType(engine: TextEngine): boolean {
  const writing = writingOf(engine);
  if (!writing?.text || writing.caret === 0) return false;
  const { text, caret } = writing;
  const typed = letterBefore(text, caret);
  const at = caret - typed.length;
  if (/\s/.test(typed)) return endWord(writing, at);
  const line = text.slice(lineAt(text, caret).from, caret);
  if (typed !== '"' && isInAddress(line)) return false;
  for (const [signs, sign] of SIGNS) {
    const found = signs.exec(line);
    if (found) return put(writing, caret - found[0].length, sign);
  }
  if (typed === '-') return false;
  if (joinHyphens(writing, at)) return true;
  const opens = /(?:^|[\s([{«“‘„¿¡])$/.test(text.slice(0, at));
  if (typed === '"') return put(writing, at, opens ? '“' : '”');
  if (typed === "'") return put(writing, at, opens ? '‘' : '’');
  return false;
}

function put(writing: Writing, from: number, sign: string): boolean {
  replace(writing, from, writing.caret, sign);
  return true;
}

/** What a blank or the end of a line makes of the word before it. */
export function endWord(writing: Writing, at: number): boolean {
  const word = writing.text.slice(0, at).split(/\s/).at(-1) ?? '';
  const address = addressIn(word);
  if (!address) return joinHyphens(writing, at);
  const from = at - word.length + address.from;
  // Who has linked it elsewhere meant that.
  if (lookOf(writing, from).href) return false;
  return dress(writing, from, from + address.text.length, { href: address.href });
}

/** Two hyphens between other letters. */
function joinHyphens(writing: Writing, at: number): boolean {
  const isDash = /[^-]--$/.test(writing.text.slice(0, at));
  if (isDash) replace(writing, at - 2, at, '—');
  return isDash;
}

/** Without the signs of the sentence around it. */
function addressIn(word: string): { from: number; text: string; href: string } | undefined {
  const [, before = '', found = ''] =
    /^([([{<«“‘„"']*)(https?:\/\/[^\s/].*|www\.[^\s.]+\..+)$/i.exec(word) ?? [];
  let text = found;
  while (/[.,;:!?…'"’”»)\]}>]$/.test(text) && !closesPair(text)) text = text.slice(0, -1);
  if (text.length < 8) return undefined;
  return { from: before.length, text, href: /^www\./i.test(text) ? `https://${text}` : text };
}

/** Names of pages may end with a parenthesis of their own. */
const closesPair = (text: string) =>
  text.endsWith(')') && text.split('(').length >= text.split(')').length;
