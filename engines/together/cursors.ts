import { Cursor, LoroText, type LoroDoc, type LoroList, type LoroMovableList } from './loro.ts';

export type Sequence = LoroText | LoroList | LoroMovableList;

/** The first and the last letter of a range, as texts: `start` and `end` of an anchor. None for an empty range. */
export function markRange(of: Sequence, from: number, to: number) {
  const start = from < to ? markItem(of, from) : undefined;
  const end = from < to ? markItem(of, to - 1) : undefined;
  return start && end ? { start, end } : undefined;
}

/** Where the range stands now, its end exclusive; nothing when an end is gone or belongs to something else. */
export function findRange(loro: LoroDoc, of: Sequence, range: { start: string; end: string }) {
  const start = findItem(loro, of, range.start);
  const end = findItem(loro, of, range.end);
  if (!start || !end || start.gone || end.gone || end.at < start.at) return undefined;
  return { from: start.at, to: end.at + end.length };
}

/** Before everything there is no letter to hold on to. */
const BEGINNING = '-';

/** A place between two letters, for carets: behind the letter before it, also when others write there. */
export const markPlace = (of: Sequence, at: number) =>
  (at > 0 && markItem(of, at - 1)) || BEGINNING;

/** Where the place is now; where its letter stood when that is gone. */
export function findPlace(loro: LoroDoc, of: Sequence, place: string) {
  if (place === BEGINNING) return 0;
  const item = findItem(loro, of, place);
  return item && item.at + item.length;
}

export function markItem(of: Sequence, at: number): string | undefined {
  const cursor = of.getCursor(at);
  // In the middle of a letter that takes two places, the library finds none.
  if (!cursor?.pos()) return at > 0 && lengthAt(of, at) > 1 ? markItem(of, at - 1) : undefined;
  const text = btoa(String.fromCharCode(...cursor.encode()));
  cursor.free();
  return text;
}

function findItem(loro: LoroDoc, of: Sequence, text: string) {
  const found = containerOf(text) === of.id ? findMarked(loro, text) : undefined;
  return found && { ...found, length: found.gone ? 0 : lengthAt(of, found.at) };
}

/** Where the letter or member stands that a mark names, or stood when it is gone. */
export function findMarked(loro: LoroDoc, text: string) {
  return withCursor(text, (cursor) => {
    const found = loro.getCursorPos(cursor);
    // The library names a neighbour in place of a letter that is gone.
    return found && { at: found.offset, gone: !!found.update };
  });
}

/** Whether both name the same letter or member. Marks also say where that stood, so they differ as texts. */
export const isSameItem = (one: string, other: string): boolean => itemOf(one) === itemOf(other);

const itemOf = (text: string) =>
  withCursor(text, (cursor) => {
    const { peer, counter } = cursor.pos() ?? {};
    return `${counter}@${peer}`;
  });

/** What a mark belongs to. */
export const containerOf = (text: string) => withCursor(text, (cursor) => cursor.containerId());

function withCursor<Found>(text: string, find: (cursor: Cursor) => Found): Found | undefined {
  try {
    const cursor = Cursor.decode(Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0)));
    const found = find(cursor);
    cursor.free();
    return found;
  } catch {
    // The text comes from outside, and may be anything.
    return undefined;
  }
}

/** A letter such as 😀 takes two places. */
const lengthAt = (of: Sequence, at: number) => (of instanceof LoroText ? of.charAt(at).length : 1);
