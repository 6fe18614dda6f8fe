import type { XmlElement } from '../office/xmlNodes.ts';
import { ByteOffsets } from '../text/byteOffsets.ts';
import type { Cell } from './tables/grid.ts';
import type { Paragraph, Story } from './story.ts';
import type { Block } from './text/blocks.ts';

export const bytesIn = (text: string) => new ByteOffsets(text).toBytes(text.length);

/** A paragraph with its place as callers name it. */
export interface Place {
  paragraph: Paragraph;
  block: number;
  cell: Cell | undefined;
  /** Where it begins in the text of its cell, in bytes. */
  start: number;
  /** Among what stands beside it, in the body or the cell. */
  own: { blocks: readonly Block[]; block: number };
}

/** All paragraphs with their places. What stands in a table within a cell counts as part of that cell. */
export function* placesIn(story: Story): Iterable<Place> {
  const { blocks } = story.blocks();
  for (const [block, { node }] of blocks.entries()) {
    const paragraph = story.paragraph(node);
    if (paragraph) yield { paragraph, block, cell: undefined, start: 0, own: { blocks, block } };
    for (const cell of story.table(node)?.grid.cells ?? []) {
      yield* placesInCell(story, cell.node, { block, cell, start: 0 });
    }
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
      yield { ...at, paragraph, own: { blocks, block } };
      if (container === at.cell.node) at.start += bytesIn(paragraph.reading.text) + 1;
    }
    for (const inner of story.table(node)?.grid.cells ?? []) {
      yield* placesInCell(story, inner.node, at);
    }
  }
}

export interface MarkPlace extends Place {
  thing: XmlElement;
  /** In bytes. */
  off: number;
}

/** The things of some kinds, such as references to notes. */
export function* marksIn(story: Story, names: ReadonlySet<string>): Iterable<MarkPlace> {
  for (const place of placesIn(story)) {
    const { text, things } = place.paragraph.reading;
    for (const { at, thing } of things) {
      if (!names.has(thing.local)) continue;
      yield { ...place, thing, off: place.start + new ByteOffsets(text).toBytes(at) };
    }
  }
}
