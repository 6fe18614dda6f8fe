import type { StreamRow } from '../rules/feedRow.ts';
import { ASIDE, OPEN_CONSTRUCTS, SAFE_CUT_MARKERS } from '../rules/safeCutMarkers.ts';
import { visibleTextOf } from '../rules/visibleText.ts';
import { isInFence, withClosedMarks } from './closedMarks.ts';

/** How much of a growing text may be shown, so that no markup is seen before its end has come. */
export function safeStreamCut(text: string): number {
  const cuts = [
    ...SAFE_CUT_MARKERS.map((marker) => text.length - begunLength(text, marker)),
    startOfOpen(text, ASIDE.opening, ASIDE.closing),
    startOfOpen(text, '<!--', '-->'),
    ...(isInFence(text) ? [] : OPEN_CONSTRUCTS.map((construct) => text.search(construct))),
  ];
  return Math.min(text.length, ...cuts.filter((cut) => cut !== -1));
}

/** What a page shows of a text that an agent writes or has written. */
export function shownTextOf({ text, streaming }: Pick<StreamRow, 'text' | 'streaming'>): string {
  return withClosedMarks(visibleTextOf(streaming ? text.slice(0, safeStreamCut(text)) : text));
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
