import type { LayoutEngine } from '../../text/layoutEngine.ts';
import { colourOf } from '../../text/paint.ts';
import type { BorderRecord, ShapeRecord } from '../records.ts';
import { pixels } from './content.ts';
import type { Box } from './frames.ts';
import type { LaidBlock, LaidCell, LaidParagraph, LaidTable, Press, Story } from './laid.ts';
import { type LaidNote, setNote } from './layNote.ts';
import { setParagraph, setRuns } from './setText.ts';
import type { Sheet } from './sheet.ts';
import { cellShift } from './tableGrid.ts';

/** Fills a rectangle; edges lie on whole pixels. */
export function fill({ ground, scale }: Sheet, { x, y, w, h }: Box, colour: string): void {
  const ink = colourOf(colour);
  if (!ink) return;
  const [top, bottom] = [Math.round(y * scale), Math.round((y + h) * scale)];
  ground.rectangle(ink, { left: x * scale, right: (x + w) * scale, top, bottom });
}

/** A line that is at least one pixel of the sheet thick. */
const thick = ({ w }: BorderRecord, scale: number) => Math.max(1, Math.round(w * scale)) / scale;

/** The lines of a frame: top, right, bottom, left. Each stands on its edge, half of it on either side. */
export function paintFrame(
  sheet: Sheet,
  { x, y, w, h }: Box,
  sides: readonly (BorderRecord | null | undefined)[],
): void {
  for (const [side, line] of sides.entries()) {
    if (!line) continue;
    const size = thick(line, sheet.scale);
    const half = size / 2;
    const [left, top] = [x - half, y - half];
    const across = { x: left, w: w + size, h: size };
    const down = { y: top, h: h + size, w: size };
    if (side === 0) fill(sheet, { ...across, y: top }, line.c);
    if (side === 1) fill(sheet, { ...down, x: left + w }, line.c);
    if (side === 2) fill(sheet, { ...across, y: top + h }, line.c);
    if (side === 3) fill(sheet, { ...down, x: left }, line.c);
  }
}

/** Paints a block with its left top corner at a point of the sheet. */
export function paintBlock(press: Press, sheet: Sheet, block: LaidBlock, at: Point): void {
  if (block.kind === 'paragraph') paintParagraph(press, sheet, block, at);
  if (block.kind === 'table') paintTable(press, sheet, block, at);
}

interface Point {
  x: number;
  y: number;
}

const SHADE_OVER = 2;
const FRAME_OVER = 3;
const FRAME_LINE = { c: '404040', w: 1 };

function paintParagraph(press: Press, sheet: Sheet, block: LaidParagraph, { x, y }: Point): void {
  const { content, marker, indent, width, height, textHeight } = block;
  const { shd, bdr, hidden, indR } = content.props;
  if (hidden) return;
  const { engine, defaultPx } = press;
  const { scale } = sheet;
  const left = x + indent;
  const box = { x: left, y, w: width - indent - Math.max(0, pixels(indR)), h: height };
  fill(sheet, { ...box, y: y - SHADE_OVER, h: height + 2 * SHADE_OVER }, shd);
  if (textHeight > 0) {
    if (marker) {
      setRuns(engine, marker.runs, {
        defaultPx: defaultPx * scale,
        width: Infinity,
        scale,
        line: content.props.lineExact ? 1 : content.props.line,
      });
      paintText(engine, sheet, { x: left + marker.x, y });
    }
    setParagraph(engine, { ...block, defaultPx, scale });
    paintText(engine, sheet, { x: left, y });
  }
  if (bdr) {
    const outer = { x: box.x - FRAME_OVER, y: y - FRAME_OVER };
    const size = { w: box.w + 2 * FRAME_OVER, h: height + 2 * FRAME_OVER };
    const sides = [...'trbl'].map((side) => (bdr.includes(side) ? FRAME_LINE : null));
    paintFrame(sheet, { ...outer, ...size }, sides);
  }
  for (const { drawing, ...place } of block.inline) {
    if ('fill' in drawing) {
      const at = { ...place, x: left + place.x, y: y + place.y };
      paintShape(press, sheet, { box: at, shape: drawing, text: block.texts.get(drawing) });
    }
  }
}

export function paintText(engine: LayoutEngine, sheet: Sheet, { x, y }: Point): void {
  engine.paintOn(sheet.ground, x * sheet.scale, y * sheet.scale);
}

interface PlacedShape {
  box: Box;
  shape: Pick<ShapeRecord, 'fill' | 'line' | 'lw' | 'pad' | 'va' | 'rot'>;
  text: Story | undefined;
}

/** A text box: its ground, its frame and what is written in it. */
export function paintShape(press: Press, sheet: Sheet, placed: PlacedShape): void {
  const { box, shape } = placed;
  if (!shape.rot) return paintStraight(press, sheet, placed);
  // Half of the frame stands outside.
  const over = shape.lw + 1;
  const around = { x: box.x - over, y: box.y - over, w: box.w + 2 * over, h: box.h + 2 * over };
  sheet.turned(around, shape.rot, (own) =>
    paintStraight(press, own, { ...placed, box: { ...box, x: over, y: over } }),
  );
}

function paintStraight(press: Press, sheet: Sheet, { box, shape, text }: PlacedShape): void {
  const line = shape.line ? { c: shape.line, w: shape.lw || 1 } : null;
  fill(sheet, box, shape.fill);
  paintFrame(sheet, box, [line, line, line, line]);
  if (text) paintStory(press, sheet, text, textOrigin(box, shape, text));
}

/** Where the text of a shape begins. */
export function textOrigin(
  { x, y, h }: Box,
  { pad, va }: PlacedShape['shape'],
  { height }: Story,
): Point {
  const [left = 0, top = 0, , bottom = 0] = pad;
  const free = Math.max(0, h - top - bottom - height);
  return { x: x + left, y: y + top + (va === 1 ? free / 2 : va === 2 ? free : 0) };
}

export function paintStory(press: Press, sheet: Sheet, { blocks }: Story, { x, y }: Point): void {
  for (const { block, top } of blocks) paintBlock(press, sheet, block, { x, y: y + top });
}

function paintTable(press: Press, sheet: Sheet, table: LaidTable, at: Point): void {
  const [x, { y }] = [at.x + table.x, at];
  const boxOf = ({ x0, x1, y0, y1 }: LaidCell) => ({
    x: x + x0,
    y: y + y0,
    w: x1 - x0,
    h: y1 - y0,
  });
  // Only cells that show on the sheet: most of a long table stands on other pages.
  const isSeen = ({ y0, y1 }: LaidCell) => y + y1 > 0 && (y + y0) * sheet.scale < sheet.height;
  const cells = table.cells.filter(isSeen);
  for (const cell of cells) fill(sheet, boxOf(cell), cell.record.shd);
  for (const cell of cells) {
    const origin = cellOrigin(cell);
    paintStory(press, sheet, cell, { x: x + origin.x, y: y + origin.y });
  }
  for (const cell of cells) paintFrame(sheet, boxOf(cell), cell.record.bdr);
}

/** Where a cell's text begins, from the table's corner. */
export function cellOrigin(cell: LaidCell): Point {
  const [left, top] = cell.record.pad;
  return { x: cell.x0 + pixels(left), y: cell.y0 + pixels(top) + cellShift(cell) };
}

export function paintNote({ engine }: Press, sheet: Sheet, note: LaidNote, at: Point): void {
  setNote(engine, note, sheet.scale);
  paintText(engine, sheet, at);
}
