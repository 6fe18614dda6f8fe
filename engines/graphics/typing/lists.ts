import type { TextEngine } from '../canvas/canvasEngine.ts';
import { choose, lineAt, replace, writingOf, type Writing } from './writing.ts';

export interface ListLine {
  /** How many blanks stand before it. */
  indent: number;
  kind: 'bullet' | 'ordered' | 'none';
  /** 0 for what has none. */
  number: number;
  content: string;
  /** Of all that stands before the content. */
  markerBytes: number;
}

export function parseListLine(line: string): ListLine {
  const [, blanks = '', marker = '', digits, content = ''] =
    /^( *)(• |(\d+)\. |)([^]*)$/.exec(line) ?? [];
  const indent = blanks.length;
  if (marker === '') return { indent, kind: 'none', number: 0, content, markerBytes: indent };
  return digits === undefined
    ? { indent, kind: 'bullet', number: 0, content, markerBytes: indent + 4 }
    : {
        indent,
        kind: 'ordered',
        number: Number(digits),
        content,
        markerBytes: indent + marker.length,
      };
}

/** Enter in a line of a list: begins the next one, or ends the list in an empty one. */
export function continueListOnEnter(engine: TextEngine): boolean {
  const writing = writingOf(engine);
  if (!writing?.text) return false;
  const { text, caret } = writing;
  const line = lineAt(text, caret);
  const { indent, kind, number, content } = parseListLine(line.text);
  // Before its marker, Enter moves the line down.
  const isInside = caret >= line.to - content.length;
  if (kind === 'none' || !isInside) return false;
  if (content === '') {
    replace(writing, line.from + indent, line.to, '');
  } else {
    const marker = kind === 'bullet' ? '• ' : `${number + 1}. `;
    choose(writing, caret);
    engine.editorInsert(`\n${' '.repeat(indent)}${marker}`);
  }
  renumberOrderedList(engine);
  return true;
}

/**
 * Gives the lines around the caret their numbers. They count on from the first one, since "3. Oktober" may be a day, but
 * begin again behind a list within the list.
 */
export function renumberOrderedList(engine: TextEngine): void {
  let writing = writingOf(engine);
  if (!writing?.text) return;
  const lines = writing.text.split('\n').map(parseListLine);
  const own = writing.text.slice(0, writing.caret).split('\n').length - 1;
  const isBeside = (at: number) =>
    lines[at]?.kind === 'ordered' && lines[at].indent === lines[own]?.indent;
  if (!isBeside(own)) return;
  let first = own;
  while (isBeside(first - 1)) first -= 1;
  const above = lines[first - 1];
  const isNested = above && above.kind !== 'none' && above.indent > (lines[first]?.indent ?? 0);
  let number = isNested ? 1 : (lines[first]?.number ?? 1);
  for (let at = first; isBeside(at); at += 1, number += 1)
    writing = giveNumber(writing, at, number);
}

function giveNumber(writing: Writing, line: number, number: number): Writing {
  const { text } = writing;
  const from = text.split('\n', line).reduce((sum, { length }) => sum + length + 1, 0);
  const { indent, number: before } = parseListLine(lineAt(text, from).text);
  if (before === number) return writing;
  const start = from + indent;
  return replace(writing, start, text.indexOf('.', start), String(number));
}

export const toggleBulletList = (engine: TextEngine) => toggleList(engine, 'bullet');
export const toggleOrderedList = (engine: TextEngine) => toggleList(engine, 'ordered');

/** Makes a list of the chosen lines, or plain lines of such a list. */
function toggleList(engine: TextEngine, wanted: 'bullet' | 'ordered'): void {
  let writing = writingOf(engine);
  if (!writing) return;
  const { text, from, caret } = writing;
  const [first, last] = [lineAt(text, from).from, lineAt(text, caret).to];
  const lines = text.slice(first, last).split('\n');
  const isWritten = (line: string) => lines.length === 1 || line.trim() !== '';
  const isList = lines.filter(isWritten).every((line) => parseListLine(line).kind === wanted);
  let number = lines.filter(isWritten).length;
  let end = last;
  // From the end, so that the places before stay what they are.
  for (const line of lines.toReversed()) {
    const start = end - line.length;
    end = start - 1;
    if (!isWritten(line)) continue;
    const { indent, content } = parseListLine(line);
    const marker = wanted === 'bullet' ? '• ' : `${number}. `;
    number -= 1;
    const to = start + line.length - content.length;
    writing = replace(writing, start + indent, to, isList ? '' : marker);
  }
  renumberOrderedList(engine);
  const now = writingOf(engine);
  if (now && from < caret) choose(now, first, lineAt(now.text, now.caret).to);
}
