import type { LayoutEngine } from '../../text/layoutEngine.ts';
import { bytesOf, shownPlace, textPlace } from './content.ts';
import type { Box } from './frames.ts';
import type { LaidCell, LaidParagraph, LaidTable, Press, Story } from './laid.ts';
import type { PlacedBlock } from './pageLayout.ts';
import { cellOrigin } from './paintBlocks.ts';
import { setParagraph } from './setText.ts';

/** A place in the text; within a table, `byte` counts in the text of the cell. */
export interface Position {
  block: number;
  row?: number;
  col?: number;
  byte: number;
}

export interface PageBox extends Box {
  page: number;
}

/** A paragraph as it stands on its page; `x` and `y` are where its text begins. */
interface TextBox {
  laid: LaidParagraph;
  x: number;
  y: number;
  /** Its first byte, and how many it has. */
  from: number;
  length: number;
}

const textBox = (laid: LaidParagraph, x: number, y: number, from = 0): TextBox => ({
  laid,
  x: x + laid.indent,
  y,
  from,
  length: bytesOf(laid.content.text),
});

/** The text of a block, or of one of its cells; all of it, whatever part of the block stands here. */
export function textBoxes(placed: PlacedBlock, cell?: { row: number; col: number }): TextBox[] {
  const { laid, x, y, from } = placed;
  if (laid.kind === 'paragraph' && !cell) return [textBox(laid, x, y - from)];
  if (laid.kind !== 'table' || !cell) return [];
  const found = laid.cells.find(({ record }) => record.r === cell.row && record.ci === cell.col);
  return found ? cellBoxes(found, x + laid.x, y - from) : [];
}

/** Every paragraph of a block, whatever cell it stands in. */
export function allTextBoxes(placed: PlacedBlock): TextBox[] {
  const { laid, x, y, from } = placed;
  if (laid.kind !== 'table') return textBoxes(placed);
  return laid.cells.flatMap((cell) => cellBoxes(cell, x + laid.x, y - from));
}

function cellBoxes(cell: LaidCell, x: number, y: number): TextBox[] {
  const origin = cellOrigin(cell);
  return storyBoxes(cell, x + origin.x, y + origin.y);
}

/** The paragraphs of a story that stands there. */
export function storyBoxes({ blocks }: Story, x: number, y: number): TextBox[] {
  return blocks.flatMap(({ block, top, from }) =>
    block.kind === 'paragraph' ? [textBox(block, x, y + top, from)] : [],
  );
}

/** Where a point is in paragraphs below each other. */
export function byteAt(press: Press, boxes: readonly TextBox[], x: number, y: number): number {
  const box = boxes.findLast((one) => one.y <= y) ?? boxes[0];
  return box ? box.from + byteIn(press, box, x, y) : 0;
}

export function setBox({ engine, defaultPx }: Press, { laid }: TextBox): LayoutEngine {
  setParagraph(engine, { ...laid, defaultPx, scale: 1 });
  return engine;
}

/** Where a point is in the text of a block; `y` lies within it. */
export function positionIn(press: Press, placed: PlacedBlock, x: number, y: number): Position {
  const { laid, block, from } = placed;
  if (laid.kind !== 'table') {
    const [box] = textBoxes(placed);
    return { block, byte: box ? byteIn(press, box, x, y) : 0 };
  }
  const [left, top] = [placed.x + laid.x, placed.y - from];
  const cell = cellUnder(laid, x - left, y - top) ?? laid.cells[0];
  if (!cell) return { block, byte: 0 };
  const { r: row, ci: col } = cell.record;
  return { block, row, col, byte: byteAt(press, cellBoxes(cell, left, top), x, y) };
}

function cellUnder({ cells }: LaidTable, x: number, y: number): LaidCell | undefined {
  return cells.find(({ x0, x1, y0, y1 }) => x >= x0 && x < x1 && y >= y0 && y < y1);
}

function byteIn(press: Press, box: TextBox, x: number, y: number): number {
  if (box.length === 0) return 0;
  const { textHeight, content } = box.laid;
  const inside = Math.max(1, Math.min(y - box.y, textHeight - 1));
  const hit = setBox(press, box).hit(Math.max(0, x - box.x), inside);
  return hit < 0 ? box.length : Math.min(box.length, textPlace(content, hit));
}

/** What stands on a page of something that can go on elsewhere. */
type Part = Pick<PlacedBlock, 'page' | 'y' | 'from' | 'to'>;

/** What lies in the part of a block that stands on this page. */
export const isShown = ({ y, from, to }: Part, at: number) => at >= y && at < y + to - from;

/** A range of a block's text, or of a cell's, line by line; `baseline` counts from each one's top. */
export function rangeBoxes(
  press: Press,
  placed: Part,
  boxes: readonly TextBox[],
  [from, to]: readonly [number, number],
): (PageBox & { baseline: number })[] {
  const [low, high] = [Math.min(from, to), Math.max(from, to)];
  return boxes.flatMap((box) => {
    const start = Math.max(0, low - box.from);
    const end = Math.min(box.length, high - box.from);
    if (end <= start) return [];
    const { content } = box.laid;
    const engine = setBox(press, box);
    const found = engine.selectionRects(shownPlace(content, start), shownPlace(content, end));
    const baselines = engine.lineBaselines();
    const rows: (PageBox & { baseline: number })[] = [];
    for (let at = 0; at < found.length; at += 4) {
      const [x = 0, y = 0, w = 0, h = 0] = found.subarray(at, at + 4);
      const place = { page: placed.page, x: box.x + x, y: box.y + y, w, h };
      const baseline = (baselines.find((line) => line > y) ?? y + h) - y;
      if (isShown(placed, place.y + h / 2)) rows.push({ ...place, baseline });
    }
    return rows;
  });
}

export interface Caret {
  page: number;
  x: number;
  y: number;
  h: number;
}

export function caretIn(
  press: Press,
  placed: Part,
  boxes: readonly TextBox[],
  byte: number,
): Caret | undefined {
  const box = boxes.findLast(({ from }) => from <= byte) ?? boxes[0];
  if (!box) return undefined;
  const at = Math.min(box.length, byte - box.from);
  const [x, y, h] = setBox(press, box).caret(shownPlace(box.laid.content, at));
  if (x === undefined || y === undefined || h === undefined) return undefined;
  const caret = { page: placed.page, x: box.x + x, y: box.y + y, h };
  return isShown(placed, caret.y + h / 2) ? caret : undefined;
}
