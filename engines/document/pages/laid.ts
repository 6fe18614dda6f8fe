import type { Exclusion } from '../../text/fillLines.ts';
import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { CrdtEditor } from '../crdtEditor.ts';
import type { CellRecord, PictureRecord, ShapeRecord, TableRecord } from '../records.ts';
import type { ParagraphContent } from './content.ts';
import type { KeptBlocks } from './keptBlocks.ts';
import type { Marker } from './setText.ts';

/** What laying out needs beside the document. */
export interface Press {
  document: CrdtEditor;
  engine: LayoutEngine;
  /** The size of letters that name none, in pixels. */
  defaultPx: number;
  /** Colours what nobody has filled in yet; empty for none. */
  placeholderInk: string;
  /** The text is set for a screen, in place of its paper. */
  isOnScreen: boolean;
  kept: KeptBlocks;
}

/** A picture or a drawing that stands in the line of the text, below it. */
export interface InlineBox {
  x: number;
  y: number;
  w: number;
  h: number;
  drawing: PictureRecord | ShapeRecord;
}

/** Heights and places are pixels of the page, from the block's own top. */
export interface LaidParagraph {
  kind: 'paragraph';
  content: ParagraphContent;
  /** Between the margins. */
  width: number;
  indent: number;
  marker: Marker | undefined;
  /** Of the text alone. */
  textHeight: number;
  lineHeight: number;
  height: number;
  inline: readonly InlineBox[];
  /** The texts of its shapes. */
  texts: ReadonlyMap<ShapeRecord, Story>;
  exclusion: Exclusion | undefined;
  /** It shows nothing but an empty line. */
  empty: boolean;
}

export interface UnreadableBlock {
  kind: 'unreadable';
  height: number;
  /** A table that is too large, in place of something unknown. */
  tooLarge: boolean;
}

export type LaidBlock = LaidParagraph | LaidTable | UnreadableBlock;

/** Blocks below each other, as in a cell, a text box, a header. */
export interface Story {
  blocks: readonly CellBlock[];
  height: number;
}

/** A block within a cell, from the top of the cell's content. */
export interface CellBlock {
  top: number;
  block: LaidBlock;
  /** Its number among the blocks of the cell. */
  index: number;
  /** Where its text begins in that of the cell. */
  from: number;
}

export interface LaidCell extends Story {
  record: CellRecord;
  /** Edges, from the table's left top corner. */
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

export interface LaidTable {
  kind: 'table';
  record: TableRecord;
  /** From the left margin. */
  x: number;
  width: number;
  height: number;
  /** Where rows begin, and the end of the last one. */
  rows: readonly number[];
  cells: readonly LaidCell[];
}
