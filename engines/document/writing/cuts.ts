import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, childOf, W } from '../file/names.ts';
import { isDrawn } from '../drawings/drawingsIn.ts';
import { isLocked } from '../text/formFields.ts';
import { heldLength } from '../text/pieces.ts';
import type { Range, Reading } from '../text/readParagraph.ts';
import type { PartNow } from './heldDocument.ts';
import { thingOf, type Segment } from './heldText.ts';

export interface Cut {
  /** Whose text it is. */
  node: string;
  from: number;
  to: number;
  segment: Segment;
}

/** What goes with the letters between two places, as ranges of the held text; nothing where they are locked. */
export function cutsFor(
  reading: Reading,
  segments: readonly Segment[],
  { from, to }: { from: number; to: number },
): Cut[] {
  const gone = reading.stretches.filter(({ at, text }) => at < to && at + text.length > from);
  const [first, last] = [gone[0], gone.at(-1)];
  if (!first || !last || gone.some(({ piece }) => piece.within.some(isLocked))) return [];
  const low = first.held + (first.piece.thing ? 0 : Math.max(0, from - first.at));
  const high = last.held + Math.min(heldLength(last.piece), last.piece.thing ? 1 : to - last.at);
  // Who deletes just what a form holds wants to fill it in anew.
  const goes = (one: Range) =>
    one.from >= from && one.to <= to && (one.from > from || one.to < to || !isForm(one.element));
  const begins = new Set(reading.fields.filter(goes).map(elementOf));
  const fields = fieldParts(segments, (begin) => begins.has(begin));
  const spans = new Set(reading.spans.filter(goes).map(elementOf));
  let held = 0;
  return segments.flatMap((segment) => {
    const { node, text, within } = segment;
    const begin = held;
    held += text.length || 1;
    const whole = { node, from: segment.from, to: segment.to, segment };
    if (fields.has(segment)) return whole;
    const [start, end] = [Math.max(begin, low), Math.min(held, high)];
    if (start >= end) return [];
    // With the sign before it, which would keep an empty control.
    if (within.some((span) => spans.has(span))) return { ...whole, from: segment.begin };
    const at = segment.from - begin;
    if (text !== '') return { node, from: at + start, to: at + end, segment };
    return thingOf(segment) && !staysAlone(segment) ? whole : [];
  });
}

/** Pictures and the numbers of notes at one place of the text. */
export function thingsAt(reading: Reading, segments: readonly Segment[], unit: number): Cut[] {
  const here = reading.things.filter(({ at }) => at === unit).map(({ thing }) => thing);
  const going = new Set(here.filter((thing) => isDrawn(thing) || isReference(thing)));
  return segments.flatMap((segment) => {
    const { node, from, to, within } = segment;
    const thing = thingOf(segment);
    return thing && going.has(thing) && !within.some(isLocked) ? { node, from, to, segment } : [];
  });
}

const isReference = (thing: XmlElement) =>
  thing.is(W, 'footnoteReference') || thing.is(W, 'endnoteReference');

const elementOf = ({ element }: Range) => element;
const isForm = (element: XmlElement) =>
  element.is(W, 'sdt') || childOf(element, 'ffData') !== undefined;

/** One end of something whose other end is elsewhere and would mean nothing without it, or break the file. */
export function staysAlone(segment: Segment): boolean {
  const thing = thingOf(segment);
  return thing?.namespace === W && /(?:Start|End|^fldChar|^instrText)$/.test(thing.local);
}

const remains = new WeakMap<PartNow, PartNow[]>();

/** What must stay of a paragraph that goes. */
export function remainsOf(part: PartNow): readonly PartNow[] {
  let found = remains.get(part);
  if (!found) {
    const going = new Set(removable(part.segments));
    const segments = part.segments
      .filter((one) => !going.has(one))
      .map((one) => ({ ...one, isLeft: true }));
    found = segments.length > 0 || part.section ? [{ ...part, segments, gone: true }] : [];
    remains.set(part, found);
  }
  return found;
}

/** Those that can go when all of these are to go. */
export function removable(segments: readonly Segment[]): Segment[] {
  const fields = fieldParts(segments, () => true);
  return segments.filter((one) => fields.has(one) || !staysAlone(one));
}

/** All signs of the fields that begin with these, if they end in the same paragraph. */
function fieldParts(
  segments: readonly Segment[],
  isMeant: (begin: XmlElement) => boolean,
): Set<Segment> {
  const found = new Set<Segment>();
  const open: { isMeant: boolean; parts: Segment[] }[] = [];
  for (const segment of segments) {
    const thing = thingOf(segment);
    if (!thing || !(thing.is(W, 'fldChar') || thing.is(W, 'instrText'))) continue;
    const type = attribute(thing, 'fldCharType');
    if (type === 'begin') open.push({ isMeant: isMeant(thing), parts: [] });
    const field = open.at(-1);
    field?.parts.push(segment);
    if (type !== 'end') continue;
    open.pop();
    if (field?.isMeant) field.parts.forEach((part) => found.add(part));
  }
  return found;
}
