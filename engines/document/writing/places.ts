import { attribute, W } from '../file/names.ts';
import { isLocked } from '../text/formFields.ts';
import { heldLength, type Piece } from '../text/pieces.ts';
import type { Reading } from '../text/readParagraph.ts';
import { emptiedAt, lookSign, thingOf, withinOnly, type Segment } from './heldText.ts';

/** Where letters go, with the signs that they need around them. */
export interface Place {
  /** Whose text it is. */
  node: string;
  at: number;
  before: string;
  after: string;
}

/** Callers count characters, strings count units of 16 bits. Undefined beyond the end. */
export function unitAt(text: string, characters: number): number | undefined {
  let at = 0;
  for (let left = characters; left > 0; left -= 1) {
    const code = text.codePointAt(at);
    if (code === undefined) return undefined;
    at += code > 0xffff ? 2 : 1;
  }
  return at;
}

export interface HeldParagraph {
  segments: readonly Segment[];
  /** What a letter behind all others would be. */
  end: Segment;
}

/**
 * Between two letters can stand bookmarks, pictures, and the ends of links and fields. New letters go on with those
 * before them, but into no link, field or tracked change that the letters on both sides do not share. Undefined
 * where nobody can write, as within a word that a field shows.
 */
export function placeAt(reading: Reading, held: HeldParagraph, unit: number): Place | undefined {
  const last = reading.stretches.findLast(({ at }) => at < unit);
  if (last && unit < last.at + last.text.length) {
    const { piece, text } = last;
    if (piece.thing || text !== piece.text || piece.within.some(isLocked)) return undefined;
    const { segment, inside } = findHeld(held.segments, last.held + unit - last.at);
    return segment && plain(segment.node, segment.from + inside);
  }
  const next = reading.stretches.find(({ at }) => at >= unit);
  const { segments } = held;
  const from = last ? findHeld(segments, last.held + heldLength(last.piece)).at : 0;
  const to = next ? findHeld(segments, next.held).at : segments.length;
  const gap = segments.slice(from, to).filter(({ isLeft }) => !isLeft);
  return placeIn(gap, last && segments[from - 1], next && segments[to], held.end);
}

const plain = (node: string, at: number): Place => ({ node, at, before: '', after: '' });

/** The segment with the held character of that number, and how many of its own come before it. */
export function findHeld(segments: readonly Segment[], held: number) {
  let inside = held;
  for (const [at, segment] of segments.entries()) {
    const length = segment.text.length || 1;
    if (inside < length) return { at, segment, inside };
    inside -= length;
  }
  return { at: segments.length, segment: undefined, inside };
}

function placeIn(
  gap: readonly Segment[],
  last: Segment | undefined,
  next: Segment | undefined,
  end: Segment,
): Place {
  const emptied = gap.find(emptiedAt);
  if (emptied) return plain(emptied.node, emptied.from);
  // As few fields around it as there can be.
  let depth = 0;
  const depths = [0, ...gap.map((one) => (depth += fieldStep(one)))];
  const least = Math.min(...depths);
  // Who has made a note goes on behind it.
  const note = gap.findLastIndex(isReference) + 1;
  const first = depths[note] === least ? note : depths.indexOf(least);
  const place = last ? first : depths.lastIndexOf(least);

  const spans = sharedSpans(last?.within, next?.within);
  const isNear = (one: Segment | undefined): one is Segment => one?.within.length === spans;
  if (place === 0 && isNear(last) && hasLook(last)) return plain(last.node, last.to);
  if (place === gap.length && !last && next?.text && isNear(next)) {
    return plain(next.node, next.from);
  }
  const behind = gap[place - 1] ?? last;
  const following = gap[place] ?? next;
  const { node, at } = behind
    ? { node: behind.node, at: behind.to }
    : following
      ? { node: following.node, at: following.begin }
      : { node: end.node, at: end.from };
  const look = [last, next].find(hasLook) ?? last ?? next ?? end;
  if (look === end && end.within.length === 0) return plain(node, at);
  // Letters without a sign of their own would look like the new ones.
  const follow = following?.node === node && following.text !== '' && following.begin === at;
  return {
    node,
    at,
    before: look.sign && lookSign(withinOnly(look.sign, spans)),
    after: follow && following.begin === following.from ? lookSign(following.sign) : '',
  };
}

/** An equation has none that letters beside it could take. */
const hasLook = (one: Segment | undefined) =>
  one !== undefined && (one.text !== '' || one.piece?.run !== undefined);

function isReference(segment: Segment): boolean {
  const thing = thingOf(segment);
  return thing?.namespace === W && /^(?:foot|end)noteReference$/.test(thing.local);
}

/** Whether a field begins or ends with it. */
export function fieldStep(segment: Segment): number {
  const thing = thingOf(segment);
  const type = thing?.is(W, 'fldChar') ? attribute(thing, 'fldCharType') : undefined;
  return type === 'begin' ? 1 : type === 'end' ? -1 : 0;
}

/** How many spans are around both; at an end of the paragraph, the content controls there. */
function sharedSpans(one: Piece['within'] | undefined, other: Piece['within'] | undefined): number {
  const own = one ?? other ?? [];
  const ends = own.findIndex((span, depth) =>
    one && other ? span !== other[depth] : span.local !== 'sdt' || isLocked(span),
  );
  return ends < 0 ? own.length : ends;
}
