import type { WrittenRow } from './streamKind.ts';
import {
  ASIDE,
  OPEN_CONSTRUCTS,
  SAFE_CUT_MARKERS,
  visibleTextOf,
} from '#lib/bridge/runEvents/visibleText.ts';

/** What a page shows of a text that an agent writes or has written. */
export function shownTextOf({ text, streaming }: Pick<WrittenRow, 'text' | 'streaming'>): string {
  return withClosedMarks(visibleTextOf(streaming ? text.slice(0, safeStreamCut(text)) : text));
}

/** How much of a growing text may be shown, so that no markup is seen before its end has come. */
function safeStreamCut(text: string): number {
  const cuts = [
    ...SAFE_CUT_MARKERS.map((marker) => text.length - begunLength(text, marker)),
    startOfOpen(text, ASIDE.opening, ASIDE.closing),
    startOfOpen(text, '<!--', '-->'),
    ...(isInFence(text) ? [] : OPEN_CONSTRUCTS.map((construct) => text.search(construct))),
  ];
  return Math.min(text.length, ...cuts.filter((cut) => cut !== -1));
}

/** How much of the marker stands at the end of the text, without being all of it. */
function begunLength(text: string, marker: string): number {
  let length = Math.min(marker.length - 1, text.length);
  while (!text.endsWith(marker.slice(0, length))) length -= 1;
  return length;
}

/** Where something begins that has not been closed since; -1 when all of it has. */
function startOfOpen(text: string, opening: string, closing: string): number {
  const closed = text.lastIndexOf(closing);
  return text.indexOf(opening, closed === -1 ? 0 : closed + closing.length);
}

/** What makes words bold, struck out or code; a backslash takes its meaning from it. */
const MARKS = /\\.|`+|\*\*|__|~~/g;
/** Other scripts have no spaces before bold words. */
const LATIN = /[\p{Script=Latin}\d]/u;
const FENCE = /^ *(?:`{3}|~{3})/gm;

/**
 * Ends what a text leaves open where it breaks off: bold words are bold from the first one on, and no
 * "**" is seen while their end is still to come, or when an agent was stopped before it.
 */
function withClosedMarks(text: string): string {
  const open = openMarks(text.slice(text.lastIndexOf('\n') + 1));
  if (open.length === 0 || isInFence(text)) return text;
  let written = text.trimEnd();
  while (open.length > 0 && written.endsWith(open.at(-1) ?? '')) {
    // Nothing has come after the mark yet.
    written = written.slice(0, -(open.pop()?.length ?? 0)).trimEnd();
  }
  return written + open.toReversed().join('');
}

/** The marks of a line that have not been ended, the first one first. */
function openMarks(line: string): string[] {
  const open: string[] = [];
  for (const { 0: found, index } of line.matchAll(MARKS)) {
    const last = open.at(-1);
    const isCode = last?.startsWith('`') === true;
    // In code a backslash is a backslash.
    const mark = isCode ? found.replace('\\', '') : found;
    if (mark === last) open.pop();
    else if (!isCode && !mark.startsWith('\\') && begins(line, mark, index)) open.push(mark);
  }
  return open;
}

/** As in "so **many", and unlike "2 ** 3" or "2**3". */
function begins(line: string, mark: string, index: number): boolean {
  const after = line[index + mark.length];
  return !LATIN.test(line[index - 1] ?? '') && (after === undefined || after.trim() !== '');
}

/** The text ends in a block of code, where nothing is markup. */
function isInFence(text: string): boolean {
  return (text.match(FENCE)?.length ?? 0) % 2 === 1;
}
