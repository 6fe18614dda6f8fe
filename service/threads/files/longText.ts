import { isUtf8 } from 'node:buffer';
import { closeSync, openSync, readSync } from 'node:fs';
import { beside } from '../../common/beside.ts';
import { outlineOfLines, type Outline } from './textOutline.ts';

/** In bytes. While a longer text is read, nobody else gets an answer. */
export const LONGEST_AT_ONCE = 1_000_000;

/** Some lines of a text, and how many it has. */
export interface SomeLines {
  text: string;
  lines: number;
  /** The last one of these. */
  last: number;
}

/** Texts of any length are read in pieces, and beside the service, where nobody waits for it. */
export const readSomeLines = beside(import.meta.url, someLines);
export function someLines(
  place: string,
  [first, last]: readonly [number, number],
  most: number,
): SomeLines {
  const found: string[] = [];
  let length = 0;
  let count = 0;
  let isFull = false;
  for (const { text, line } of linesOf(place)) {
    count = line;
    if (isFull || line < first || line > last) continue;
    length += text.length + 1;
    isFull = length > most;
    // Of a single long line there is at least the beginning.
    if (!isFull || found.length === 0) found.push(text.slice(0, most));
  }
  return { text: found.join('\n'), lines: count, last: first + found.length - 1 };
}

export const outlineLongText = beside(import.meta.url, longOutline);
export async function longOutline(place: string): Promise<Outline> {
  const lines = linesOf(place).map(({ text }) => ({ line: text, ends: true }));
  return await outlineOfLines(lines, new AbortController().signal);
}

/** A line with the words that were looked for. */
export interface Hit {
  line: number;
  text: string;
  /** In a document, the page, slide or sheet. */
  on?: string;
}

export interface Hits {
  /** The first ones. */
  hits: Hit[];
  matches: number;
}

export const searchLongText = beside(import.meta.url, hitsInFile);
export function hitsInFile(place: string, words: string, most: number): Hits {
  return hitsIn(linesOf(place), words, most);
}

export function hitsIn(lines: Iterable<Hit>, words: string, most: number): Hits {
  const wanted = words.toLowerCase();
  const found: Hits = { hits: [], matches: 0 };
  for (const { line, text } of lines) {
    const at = text.toLowerCase().indexOf(wanted);
    if (at < 0) continue;
    found.matches += 1;
    if (found.hits.length < most) found.hits.push({ line, text: around(text, at) });
  }
  return found;
}

/** A file may have a single line. */
const LONGEST_SHOWN = 1000;

function around(text: string, at: number): string {
  if (text.length <= LONGEST_SHOWN) return text;
  const from = Math.max(0, at - LONGEST_SHOWN / 2);
  const part = text.slice(from, from + LONGEST_SHOWN);
  return `${from > 0 ? '…' : ''}${part}${from + LONGEST_SHOWN < text.length ? '…' : ''}`;
}

const PIECE = 1024 * 1024;

/** A line that is longer than several pieces comes in parts with the same number. */
function* linesOf(place: string): Generator<Hit> {
  let line = 1;
  let open = '';
  for (const piece of piecesOf(place)) {
    const lines = (open + piece).split('\n');
    open = lines.pop() ?? '';
    for (const text of lines) {
      yield { line, text: text.replace(/\r$/, '') };
      line += 1;
    }
    if (open.length < 2 * PIECE) continue;
    yield { line, text: open };
    open = '';
  }
  if (open !== '') yield { line, text: open };
}

function* piecesOf(place: string): Generator<string> {
  const file = openSync(place, 'r');
  try {
    let rest = Buffer.alloc(0);
    let wide: TextDecoder | undefined;
    for (let isFirst = true; ; isFirst = false) {
      const read = Buffer.allocUnsafe(PIECE);
      const bytes = Buffer.concat([rest, read.subarray(0, readSync(file, read))]);
      if (bytes.length === rest.length) break;
      if (isFirst) wide = wideDecoder(bytes);
      if (wide) {
        yield wide.decode(bytes, { stream: true });
        continue;
      }
      const end = wholeLetters(bytes);
      yield lettersOf(bytes.subarray(0, end));
      rest = bytes.subarray(end);
    }
    if (rest.length > 0) yield lettersOf(rest);
  } finally {
    closeSync(file);
  }
}

/** Texts say at their beginning that their letters have two bytes. */
function wideDecoder([first, second]: Uint8Array): TextDecoder | undefined {
  if (first === 0xff && second === 0xfe) return new TextDecoder('utf-16le');
  return first === 0xfe && second === 0xff ? new TextDecoder('utf-16be') : undefined;
}

/** Up to the last end of a line, or else of a letter. */
function wholeLetters(bytes: Buffer): number {
  const line = bytes.lastIndexOf(0x0a) + 1;
  if (line > 0) return line;
  let end = bytes.length;
  while (end > bytes.length - 4 && ((bytes[end - 1] ?? 0) & 0xc0) === 0x80) end -= 1;
  return ((bytes[end - 1] ?? 0) & 0x80) === 0 ? end : Math.max(end - 1, 1);
}

/** A log may have been written by several programs, so each piece is taken as what it is. */
function lettersOf(bytes: Uint8Array): string {
  return new TextDecoder(isUtf8(bytes) ? 'utf-8' : 'windows-1252').decode(bytes);
}
