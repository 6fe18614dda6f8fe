import { placesInBlock } from '../places.ts';
import { isLocked } from '../text/formFields.ts';
import { cutsFor, staysAlone, thingsAt, type Cut } from './cuts.ts';
import { endsSection, partsOf } from './editBlocks.ts';
import { rangeAt } from './editText.ts';
import { EMPTY, JOINED } from './flow.ts';
import { markDeleted } from './markDeleted.ts';
import { OUT } from './paragraphProperties.ts';
import { asFormat, type Revision } from './revisionFormats.ts';
import { EDIT, anyTargetAt, type BlockPlace, type Writer } from './writer.ts';

// Commands on all that lies between two places of the body, as one step. A table counts as a whole.

/** In characters of its paragraph. */
export interface Spot {
  block: number;
  at: number;
}

/** Why something stays: nobody may change it, a section ends there, or it takes no tracked changes. */
export type Stays = 'readOnly' | 'sectionEnd' | 'trackedTable';

type RangeTarget = NonNullable<ReturnType<typeof rangeAt>>;

interface Span {
  /** What is left of these two is joined; a table has none. */
  head: RangeTarget | undefined;
  tail: RangeTarget | undefined;
  /** The blocks that go as a whole. */
  whole: readonly BlockPlace[];
}

/** Joins what is left. Either all goes, or nothing does. */
export function deleteAcross(
  writer: Writer,
  place: BlockPlace,
  from: Spot,
  to: Spot,
): Stays | undefined {
  const { changes, now } = writer;
  const span = spanOf(writer, place, from, to);
  if (typeof span === 'string') return span;
  const { head, tail, whole } = span;
  const [before, behind] = [cutsIn(head, 'end'), cutsIn(tail, 'start')];
  if (!before || !behind) return 'readOnly';
  const gone = whole.map(({ blocks, block }) => now.idOf(blocks[block]?.node ?? place.story.root));
  const nodes = [...gone.filter((id) => id !== undefined), ...controlsAround(writer, whole)];
  const texts = whole.flatMap((one) => anyTargetAt(writer, one)?.nodes ?? []);
  const joins = head && tail && now.holderOf(head.id) === now.holderOf(tail.id);
  const isEmptied = from.at === 0 && head && isLeftEmpty(head, before);
  changes.edit(
    EDIT,
    [...new Set([...nodes, ...texts, ...(head?.nodes ?? []), ...(tail?.nodes ?? [])])],
    () => {
      for (const { node, from: start, to: end } of [...before, ...behind].toReversed()) {
        changes.text(node).delete(start, end - start);
      }
      for (const id of nodes) for (const part of partsOf(writer, id)) changes.remove(part);
      // An empty one just goes, so that a heading under it stays a heading.
      if (joins && isEmptied) {
        for (const part of partsOf(writer, head.id)) changes.claim(part, EMPTY);
      } else if (joins) changes.claim(tail.id, JOINED);
    },
  );
  return undefined;
}

/** Letters and ends of paragraphs are proposed to go; tables stay, and are told of. */
export function markAcross(
  writer: Writer,
  place: BlockPlace,
  [from, to]: readonly [Spot, Spot],
  revision: Revision,
): Stays | undefined {
  const { changes, now } = writer;
  const span = spanOf(writer, place, from, to);
  if (typeof span === 'string') return span;
  const { head, tail, whole } = span;
  const within = whole.map((one) => ({ one, target: rangeAt(writer, one, [0, 0]) }));
  const texts = [head, ...within.map(({ target }) => target), tail].filter(
    (one) => one !== undefined,
  );
  if (!cutsIn(head) || !cutsIn(tail)) return 'readOnly';
  if (within.some(({ one, target }) => kindOf(one) === 'paragraph' && !target)) return 'readOnly';
  const lengthOf = (text: string) => Array.from(text).length;
  changes.edit(EDIT, [...new Set(texts.flatMap(({ nodes }) => nodes))], () => {
    for (let block = to.block; block >= from.block; block -= 1) {
      const at = { ...place, block };
      const target = block === to.block && tail ? tail : anyTargetAt(writer, at);
      if (!target) continue;
      const length = lengthOf(target.paragraph.reading.text);
      const range = [
        block === from.block ? from.at : 0,
        block === to.block ? to.at : length,
      ] as const;
      if (range[0] < range[1]) markDeleted(writer, at, range, revision);
      const next = block < to.block && anyTargetAt(writer, { ...at, block: block + 1 });
      if (next && now.holderOf(next.id) === now.holderOf(target.id)) {
        changes.set(target.id, OUT, asFormat(revision));
      }
    }
  });
  return whole.some((one) => kindOf(one) !== 'paragraph') ? 'trackedTable' : undefined;
}

const kindOf = ({ blocks, block }: BlockPlace) => blocks[block]?.kind;

/** What lies there; or why it has to stay. */
function spanOf(writer: Writer, place: BlockPlace, from: Spot, to: Spot): Span | Stays {
  const at = (block: number): BlockPlace => ({ ...place, block });
  const isText = ({ block }: Spot) => kindOf(at(block)) === 'paragraph';
  const { text = '' } = place.story.paragraph(place.blocks[from.block]?.node)?.reading ?? {};
  const head = isText(from)
    ? rangeAt(writer, at(from.block), [from.at, Array.from(text).length])
    : undefined;
  const tail = isText(to) ? rangeAt(writer, at(to.block), [0, to.at]) : undefined;
  if ((isText(from) && !head) || (isText(to) && !tail)) return 'readOnly';
  const first = from.block + (head ? 1 : 0);
  const count = to.block - (tail ? 1 : 0) - first + 1;
  const whole = Array.from({ length: Math.max(0, count) }, (_, more) => at(first + more));
  if (whole.some((one) => isKept(writer, one))) return 'readOnly';
  const joined = head && tail ? [at(from.block), ...whole] : whole;
  return joined.some((one) => endsSection(writer, one)) ? 'sectionEnd' : { head, tail, whole };
}

/** Somebody has locked it, or something in it. */
function isKept({ now }: Writer, { story, blocks, block }: BlockPlace): boolean {
  const found = blocks[block];
  if (!found || now.idOf(found.node) === undefined || found.within.some(isLocked)) return true;
  for (const { paragraph } of placesInBlock(story, block)) {
    if (paragraph.reading.stretches.some(({ piece }) => piece.within.some(isLocked))) return true;
  }
  return false;
}

/** With the pictures and notes at that end of the paragraph, over which the selection goes. Undefined where letters are locked. */
function cutsIn(target: RangeTarget | undefined, side?: 'start' | 'end'): Cut[] | undefined {
  if (!target) return [];
  const { paragraph, held, from, to } = target;
  const { reading } = paragraph;
  const { length } = reading.text;
  const isOver = from < to || (side === 'end' && length === 0);
  const beside =
    side && isOver ? thingsAt(reading, held.segments, side === 'end' ? length : 0) : [];
  if (from === to) return beside;
  const cuts = cutsFor(reading, held.segments, target);
  if (cuts.length === 0) return undefined;
  return side === 'end' ? [...cuts, ...beside] : [...beside, ...cuts];
}

function isLeftEmpty({ held }: RangeTarget, cuts: readonly Cut[]): boolean {
  const gone = new Set(cuts.map(({ segment }) => segment));
  return held.segments.every((one) => gone.has(one) || staysAlone(one));
}

/** Content controls that would be left without anything in them. */
function controlsAround({ now }: Writer, whole: readonly BlockPlace[]): string[] {
  const going = new Set(whole.map(({ block }) => block));
  const controls = new Set(whole.flatMap(({ blocks, block }) => blocks[block]?.within ?? []));
  const [{ blocks } = { blocks: [] }] = whole;
  const left = new Set(blocks.flatMap(({ within }, at) => (going.has(at) ? [] : within)));
  return [...controls].flatMap((one) => (left.has(one) ? [] : (now.idOf(one) ?? [])));
}
