import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { Reading } from '../text/readParagraph.ts';
import { placeInCell, placesInBlock, type Place, type TextPlace } from '../places.ts';
import type { CellName } from '../records.ts';
import { onceEdited, type Story } from '../story.ts';
import type { Segment } from './heldText.ts';
import { findHeld, type HeldParagraph } from './places.ts';
import type { BlockPlace, Writer } from './writer.ts';

// Places that stay with a letter while others write: "<" and the letter behind, or ">" and the one before.

export type Cursor = string;

/** Stays with the letter behind it, at the beginning of a range, or with that before it. Empty where there is none. */
export function cursorAt(
  writer: Writer,
  place: BlockPlace,
  byte: number,
  side: 'start' | 'end',
  cell?: CellName,
): Cursor {
  if (cell) {
    const found = placeInCell(place.story, place.block, cell, byte);
    if (!found) return '';
    return cursorAt(writer, { story: place.story, ...found.own }, byte - found.start, side);
  }
  const { reading } = place.story.paragraph(place.blocks[place.block]?.node) ?? {};
  const held = heldAt(writer, place);
  if (!reading || !held) return '';
  const unit = new ByteOffsets(reading.text).toPlace(byte);
  const behind = () => markOf(writer, reading, held, unit, '<');
  const before = () => markOf(writer, reading, held, unit - 1, '>');
  return (side === 'start' ? (behind() ?? before()) : (before() ?? behind())) ?? '';
}

function markOf(
  { changes }: Writer,
  { stretches }: Reading,
  { segments }: HeldParagraph,
  unit: number,
  sign: string,
): Cursor | undefined {
  const stretch = stretches.find(({ at, text }) => unit >= at && unit < at + text.length);
  if (!stretch) return undefined;
  const { segment, inside } = findHeld(segments, stretch.held + heldIn(stretch, unit - stretch.at));
  const mark = segment && changes.markLetter(segment.node, segment.from + inside);
  return mark && sign + mark;
}

/** A thing is one character, however much it shows. */
const heldIn = ({ piece }: Reading['stretches'][number], unit: number) => (piece.thing ? 0 : unit);

function heldAt({ now, held }: Writer, { blocks, block }: Place['own']): HeldParagraph | undefined {
  const node = blocks[block]?.node;
  const id = node && now.idOf(node);
  return id === undefined ? undefined : (now.paragraph(id) ?? held.partsAsRead(id)[0]);
}

export type FindCursor = (cursor: Cursor) => TextPlace | undefined;

/** Finds cursors in a text; nothing for those whose paragraph is gone, or of another file. */
export function cursorsIn(writer: Writer, story: Story): FindCursor {
  const { changes, now } = writer;
  /** The blocks with the text of each node; tables have their own name only. */
  const blocksOf = onceEdited(story, () => {
    const found = new Map<string, Set<number>>();
    for (const [block, { node }] of story.blocks().blocks.entries()) {
      const id = now.idOf(node);
      if (id === undefined) continue;
      const { segments = [], end } = now.paragraph(id) ?? {};
      for (const part of new Set([end?.node ?? id, ...segments.map((one) => one.node)])) {
        found.set(part, (found.get(part) ?? new Set()).add(block));
      }
    }
    return found;
  });
  function* placesWith(node: string): Iterable<Place> {
    let holder: string | undefined = node;
    while (holder !== undefined && !blocksOf().has(holder)) holder = now.holderOf(holder);
    for (const block of blocksOf().get(holder ?? '') ?? []) yield* placesInBlock(story, block);
  }

  return (cursor) => {
    const letter = changes.findLetter(cursor.slice(1));
    if (!letter) return undefined;
    const { id, at, gone } = letter;
    for (const place of placesWith(id)) {
      const held = heldPlace(heldAt(writer, place.own)?.segments ?? [], id, at, gone);
      if (held === undefined) continue;
      const { reading } = place.paragraph;
      const { text } = reading;
      const unit = unitAt(reading, held);
      const letters =
        gone || cursor.startsWith('<') ? 0 : (text.codePointAt(unit) ?? 0) > 0xffff ? 2 : 1;
      const byte = new ByteOffsets(text).toBytes(Math.min(unit + letters, text.length));
      return { ...place, off: place.start + byte };
    }
    return undefined;
  };
}

/** The held character at a place of a node; for one that is gone, where it stood. */
function heldPlace(segments: readonly Segment[], node: string, at: number, gone: boolean) {
  let held = 0;
  for (const segment of segments) {
    const { from, to, text } = segment;
    if (segment.node === node && (gone ? at <= to : at < to)) {
      if (gone || at >= from) return held + (text === '' ? 0 : Math.max(0, at - from));
    }
    held += text.length || 1;
  }
  return undefined;
}

function unitAt({ stretches, text }: Reading, held: number): number {
  const last = stretches.findLast((one) => one.held <= held);
  if (!last) return 0;
  return Math.min(
    last.at + heldIn(last, held - last.held),
    last.at + last.text.length,
    text.length,
  );
}
