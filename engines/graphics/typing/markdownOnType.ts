import { isWord } from '../../text/findMatches.ts';
import type { TextEngine } from '../canvas/canvasEngine.ts';
import type { Look } from '../canvas/writeText.ts';
import { BOLD, CODE, headingLook, isCode, ITALIC } from './looks.ts';
import { openCode, openHeading, setCode, setHeading } from './typingState.ts';
import { dress, goOnAs, lineAt, lookOf, replace, writingOf, type Writing } from './writing.ts';

/** Signs that stand on both sides of what they change. */
const MARKERS: readonly (readonly [marker: string, look: Look])[] = [
  ['**', BOLD],
  ['__', BOLD],
  ['*', ITALIC],
  ['_', ITALIC],
  ['`', CODE],
];

/** After each letter: makes of signs what they mean. Says whether they meant something. */
export function markdownOnType(engine: TextEngine): boolean {
  const writing = writingOf(engine);
  if (!writing?.text) return false;
  return (
    goOnWithCode(writing) ||
    beginHeading(writing) ||
    beginBullet(writing) ||
    goOnWithHeading(writing) ||
    makeLink(writing) ||
    MARKERS.some(([marker, look]) => closeMarker(writing, marker, look))
  );
}

function goOnWithCode(writing: Writing): boolean {
  const code = openCode(writing);
  if (code) dress(writing, code.from, writing.caret, CODE);
  else setCode(writing);
  return code !== undefined;
}

function beginHeading(writing: Writing): boolean {
  const { text, caret, shape } = writing;
  const line = lineAt(text, caret);
  const level = /^#{1,5} $/.test(text.slice(line.from, caret)) ? caret - line.from - 1 : 0;
  if (level === 0) return false;
  const after = replace(writing, line.from, caret, '');
  setHeading(after, level);
  const look = headingLook(level, shape.fontSize);
  dress(after, line.from, lineAt(after.text, line.from).to, look);
  goOnAs(after, look, Object.keys(look));
  return true;
}

function beginBullet(writing: Writing): boolean {
  const { text, caret } = writing;
  if (!/^ *[-*] $/.test(text.slice(lineAt(text, caret).from, caret))) return false;
  replace(writing, caret - 2, caret, '• ');
  return true;
}

/** Letters that look like their heading already are free for whatever else their signs mean. */
function goOnWithHeading(writing: Writing): boolean {
  const level = openHeading(writing);
  if (level === 0) setHeading(writing, 0);
  const { from } = lineAt(writing.text, writing.caret);
  return (
    level > 0 && dress(writing, from, writing.caret, headingLook(level, writing.shape.fontSize))
  );
}

/** Text in brackets, its address in parentheses: an address may hold pairs of these. */
function makeLink(writing: Writing): boolean {
  const { text, caret } = writing;
  const line = text.slice(lineAt(text, caret).from, caret);
  const found = /\[([^[\]]+)\]\(((?:[^()]|\([^()]*\))+)\)$/.exec(line);
  const [whole, label, href] = found ?? [];
  if (!whole || !label || !href) return false;
  const from = caret - whole.length;
  const before = replace(writing, from + 1 + label.length, caret, '');
  const after = replace(before, from, from + 1, '');
  dress(after, from, from + label.length, { href });
  return true;
}

function closeMarker(writing: Writing, marker: string, look: Look): boolean {
  const { text, caret } = writing;
  const line = lineAt(text, caret);
  const end = caret - marker.length;
  const isClosing =
    text.slice(line.from, caret).endsWith(marker) &&
    /\S/.test(text[end - 1] ?? ' ') &&
    isAlone(text, end, marker) &&
    !(marker.startsWith('_') && isWord(letterAt(text, caret)));
  if (!isClosing) return false;
  for (let at = end - marker.length - 1; at >= line.from; at -= 1) {
    if (!text.startsWith(marker, at) || !opens(writing, at, marker)) continue;
    const from = at + marker.length;
    const before = lookOf(writing, end);
    const after = replace(replace(writing, end, caret, ''), at, from, '');
    dress(after, at, end - marker.length, look);
    goOnAs(after, before, Object.keys(look));
    return true;
  }
  return false;
}

/** Not in code, not in an address; and a line in a word is one of its letters. */
function opens(writing: Writing, at: number, marker: string): boolean {
  const { text } = writing;
  const before = text.slice(lineAt(text, at).from, at);
  return (
    /\S/.test(text[at + marker.length] ?? ' ') &&
    isAlone(text, at, marker) &&
    !(marker.startsWith('_') && isWord(letterBefore(text, at))) &&
    !isInAddress(before) &&
    !isCode(lookOf(writing, at))
  );
}

/** A single sign beside another one is half of a double one. */
const isAlone = (text: string, at: number, marker: string) =>
  marker.length > 1 || (text[at - 1] !== marker && text[at + 1] !== marker);

const letterAt = (text: string, place: number) =>
  String.fromCodePoint(text.codePointAt(place) ?? 0x20);
export const letterBefore = (text: string, place: number) =>
  /.?$/su.exec(text.slice(Math.max(0, place - 2), place))?.[0] ?? '';

/** Whether a line ends within an address. */
export const isInAddress = (line: string) => /(?:\bhttps?:\/\/|\bwww\.|\]\()\S*$/i.test(line);

/** Backspace on a heading line without letters: gives its signs back. */
export function restoreHeadingPrefix(engine: TextEngine): boolean {
  const writing = writingOf(engine);
  if (!writing || writing.from !== writing.caret) return false;
  const level = openHeading(writing);
  if (level === 0 || lineAt(writing.text, writing.caret).text !== '') return false;
  goOnAs(writing, {}, Object.keys(headingLook(level, 0)));
  engine.editorInsert(`${'#'.repeat(level)} `);
  setHeading(writing, 0);
  return true;
}
