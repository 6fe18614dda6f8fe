import type { XmlElement } from '../office/xmlNodes.ts';
import { ByteOffsets } from '../text/byteOffsets.ts';
import type { CellName, SpanRecord } from './records.ts';
import type { Paragraph, Story } from './story.ts';
import { cellAt, type Cell } from './tables/grid.ts';
import type { Block } from './text/blocks.ts';

export const bytesIn = (text: string) => new ByteOffsets(text).toBytes(text.length);

/** A paragraph with its place as callers name it. */
export interface Place {
  paragraph: Paragraph;
  block: number;
  cell: Cell | undefined;
  /** Where it begins in the text of its cell, in bytes. */
  start: number;
  /** In a table within its cell, whose text it is no part of. */
  isInner: boolean;
  /** Among what stands beside it, in the body or the cell. */
  own: { blocks: readonly Block[]; block: number };
}

/** All paragraphs with their places. What stands in a table within a cell counts as part of that cell. */
export function* placesIn(story: Story): Iterable<Place> {
  for (const block of story.blocks().blocks.keys()) yield* placesInBlock(story, block);
}

export function* placesInBlock(story: Story, block: number): Iterable<Place> {
  const { blocks } = story.blocks();
  const node = blocks[block]?.node;
  const paragraph = story.paragraph(node);
  const own = { blocks, block };
  if (paragraph) yield { paragraph, block, cell: undefined, start: 0, isInner: false, own };
  for (const cell of story.table(node)?.grid.cells ?? []) {
    yield* placesInCell(story, cell.node, { block, cell, start: 0 });
  }
}

function* placesInCell(
  story: Story,
  container: XmlElement,
  at: { block: number; cell: Cell; start: number },
): Iterable<Place> {
  const { blocks } = story.blocks(container);
  for (const [block, { node }] of blocks.entries()) {
    const paragraph = story.paragraph(node);
    if (paragraph) {
      const isInner = container !== at.cell.node;
      yield { ...at, paragraph, isInner, own: { blocks, block } };
      if (!isInner) at.start += bytesIn(paragraph.reading.text) + 1;
    }
    for (const inner of story.table(node)?.grid.cells ?? []) {
      yield* placesInCell(story, inner.node, at);
    }
  }
}

/** The paragraph of a cell with that byte of its text. */
export function placeInCell(
  story: Story,
  block: number,
  { row, col }: CellName,
  byte: number,
): Place | undefined {
  const table = story.table(story.blocks().blocks[block]?.node);
  const cell = table && cellAt(table.grid, row, col);
  const all = cell ? [...placesInCell(story, cell.node, { block, cell, start: 0 })] : [];
  return all.findLast(({ isInner, start }) => !isInner && start <= byte);
}

/** Where something stands, in bytes of its block or its cell. */
export type TextPlace = Pick<Place, 'block' | 'cell' | 'isInner'> & { off: number };

/** From one place to another. A table counts as a whole, unless both are in one of its cells. */
export function spanBetween(start: TextPlace, end: TextPlace): SpanRecord | undefined {
  if (end.block < start.block) return undefined;
  const cell = start.isInner || end.isInner || start.cell !== end.cell ? undefined : start.cell;
  const offOf = (place: TextPlace) => (place.cell && !cell ? 0 : place.off);
  return {
    startBlock: start.block,
    lo: offOf(start),
    endBlock: end.block,
    hi: offOf(end),
    ...(cell && { cell: { row: cell.row, col: cell.column } }),
  };
}

export interface MarkPlace extends Place {
  thing: XmlElement;
  /** In bytes. */
  off: number;
}

/** The things of some kinds, such as references to notes. */
export function* marksIn(story: Story, names: ReadonlySet<string>): Iterable<MarkPlace> {
  for (const [block, { node }] of story.blocks().blocks.entries()) {
    // Of thousands of paragraphs, few have any.
    if (story.paragraph(node)?.reading.things.length === 0) continue;
    for (const place of placesInBlock(story, block)) {
      const { text, things } = place.paragraph.reading;
      for (const { at, thing } of things) {
        if (!names.has(thing.local)) continue;
        yield { ...place, thing, off: place.start + new ByteOffsets(text).toBytes(at) };
      }
    }
  }
}
