import { XmlElement } from '../../office/xmlNodes.ts';
import { ByteOffsets } from '../../text/byteOffsets.ts';
import { MARKS } from '../comments.ts';
import { W } from '../file/names.ts';
import type { Reading } from '../text/readParagraph.ts';
import type { CommentNow } from './commentsNow.ts';
import { thingOf } from './heldText.ts';
import type { FormattedSegment, ParagraphNow } from './paragraphNow.ts';
import { fieldStep, findHeld } from './places.ts';

/** What a paragraph says about a comment, at a place in bytes. */
export interface CommentMark {
  kind: 'end' | 'here' | 'start';
  byte: number;
  id: number;
}

/** In each paragraph, in the order in which they are written there. */
export function marksOf(comments: readonly CommentNow[]): Map<XmlElement, CommentMark[]> {
  const marks = comments.flatMap(({ id, at, range }): { node: XmlElement; mark: CommentMark }[] => {
    const { start, end } = range ?? {};
    const isEmpty = start && start.node === end?.node && start.byte >= end.byte;
    if (!start || !end || isEmpty) {
      const node = start?.node ?? at;
      return node ? [{ node, mark: { kind: 'here', byte: start?.byte ?? 0, id } }] : [];
    }
    return [
      { node: start.node, mark: { kind: 'start', byte: start.byte, id } },
      { node: end.node, mark: { kind: 'end', byte: end.byte, id } },
    ];
  });
  const byNode = Map.groupBy(marks, ({ node }) => node);
  const sorted = (own: typeof marks) =>
    own
      .map(({ mark }) => mark)
      .toSorted((one, other) => one.byte - other.byte || one.kind.localeCompare(other.kind));
  return new Map([...byNode].map(([node, own]) => [node, sorted(own)]));
}

/** The paragraph with these comments, and none of those that it named before. */
export function withComments(
  paragraph: ParagraphNow,
  reading: Reading,
  marks: readonly CommentMark[],
): ParagraphNow {
  const offsets = new ByteOffsets(reading.text);
  const all = paragraph.segments;
  const places = marks.map((mark) => ({
    mark,
    ...placeOf(all, reading, offsets.toPlace(mark.byte), mark.kind === 'end'),
  }));
  const segments: FormattedSegment[] = [];
  const put = (order: number, inside: number) => {
    for (const { mark } of places.filter((one) => one.order === order && one.inside === inside)) {
      const next = all[order];
      const within = inside > 0 ? (next?.within ?? []) : shared(all[order - 1], next);
      segments.push(...elementsFor(mark).map((thing) => segmentOf(thing, within)));
    }
  };
  for (const [order, segment] of all.entries()) {
    put(order, 0);
    const { text } = segment;
    if (isCommentMark(thingOf(segment))) continue;
    const cuts = places.filter((one) => one.order === order && one.inside > 0);
    let from = 0;
    for (const inside of new Set(cuts.map((one) => one.inside))) {
      segments.push({ ...segment, text: text.slice(from, inside) });
      put(order, inside);
      from = inside;
    }
    segments.push(from > 0 ? { ...segment, text: text.slice(from) } : segment);
  }
  put(all.length, 0);
  return { ...paragraph, segments };
}

/** Before which held character of which segment a mark stands; at the end of a range, right behind the last letter. */
function placeOf(
  all: readonly FormattedSegment[],
  { stretches }: Reading,
  unit: number,
  isEnd: boolean,
): { order: number; inside: number } {
  const at = isEnd ? unit - 1 : unit;
  const stretch = stretches.find((one) => at >= one.at && at < one.at + one.text.length);
  if (!stretch) return { order: unit > 0 ? all.length : 0, inside: 0 };
  const found = findHeld(all, stretch.held + (stretch.piece.thing ? 0 : at - stretch.at));
  const field = fieldAround(all, found.at);
  if (field) return { order: isEnd ? field.last + 1 : field.first, inside: 0 };
  const inside = found.inside + (isEnd ? 1 : 0);
  const isWhole = inside > 0 && inside >= (found.segment?.text.length || 1);
  return isWhole ? { order: found.at + 1, inside: 0 } : { order: found.at, inside };
}

/** The field or control that shows a segment. Programs write results anew, and may take a comment in them for text. */
function fieldAround(all: readonly FormattedSegment[], order: number) {
  const simple = all[order]?.within.find((span) => span.is(W, 'fldSimple') || span.is(W, 'sdt'));
  const isIn = ({ within }: FormattedSegment) => simple !== undefined && within.includes(simple);
  if (simple) return { first: all.findIndex(isIn), last: all.findLastIndex(isIn) };
  let [depth, first] = [0, 0];
  for (const [at, segment] of all.entries()) {
    const step = fieldStep(segment);
    if (step > 0 && depth === 0) first = at;
    depth = Math.max(0, depth + step);
    if (step < 0 && depth === 0 && at >= order)
      return first <= order ? { first, last: at } : undefined;
  }
  return undefined;
}

export const isCommentMark = (thing: XmlElement | undefined) =>
  thing?.namespace === W && MARKS.has(thing.local);

/** The spans around both. */
function shared(one: FormattedSegment | undefined, other: FormattedSegment | undefined) {
  const own = one?.within ?? [];
  const ends = own.findIndex((span, depth) => span !== other?.within[depth]);
  return ends < 0 ? own : own.slice(0, ends);
}

function elementsFor({ kind, id }: CommentMark): XmlElement[] {
  const mark = (name: string) => {
    const element = new XmlElement(W, name);
    element.set('id', `${id}`, W);
    return element;
  };
  if (kind === 'start') return [mark('commentRangeStart')];
  const run = new XmlElement(W, 'r');
  run.insert(mark('commentReference'));
  return kind === 'end' ? [mark('commentRangeEnd'), run] : [run];
}

const segmentOf = (thing: XmlElement, within: FormattedSegment['within']): FormattedSegment => ({
  node: '',
  from: 0,
  to: 1,
  begin: 0,
  text: '',
  sign: '',
  piece: { text: '', thing, look: -1, within },
  within,
  formats: undefined,
  properties: undefined,
});
