import type { CellLook } from '@dovrane/engines/sheets/records.ts';
import { colName, type CellRange } from '@dovrane/engines/sheets/references.ts';
import { fontOf, letterColour, lineColour } from './cellLooks.ts';
import { isOneCell } from './chosenRange.ts';
import type { Axis, GridModel, Measurer } from './gridModel.ts';
import { mergeAt } from './gridPlaces.ts';
import type { LaidCell, LaidMerge, Viewport, VisibleItems } from './visibleItems.ts';

/** What stands around the cells, in pixels. */
export const HEAD = { width: 52, height: 26 } as const;
export const FONT_SIZE = 13;
const PADDING = 6;

export interface GridColours {
  isDark: boolean;
  ground: string;
  head: string;
  line: string;
  text: string;
  quiet: string;
  chosen: string;
  chosenGround: string;
  wrong: string;
}

/** Tells the colours of the page, now and whenever it turns dark or light; answers how to stop. */
export function watchColours(
  element: HTMLElement,
  tell: (colours: GridColours) => void,
): () => void {
  const read = () => tell(gridColours(element));
  read();
  const watcher = new MutationObserver(read);
  watcher.observe(document.documentElement, { attributes: true });
  const system = matchMedia('(prefers-color-scheme: dark)');
  system.addEventListener('change', read);
  // Letters may come after the page, and those of other scripts with their first text.
  document.fonts.addEventListener('loadingdone', read);
  return () => {
    watcher.disconnect();
    document.fonts.removeEventListener('loadingdone', read);
    system.removeEventListener('change', read);
  };
}

/** The tokens of the page, as they are where the grid stands. */
function gridColours(element: HTMLElement): GridColours {
  const style = getComputedStyle(element);
  const token = (name: string) => style.getPropertyValue(`--dv-${name}`).trim();
  return {
    isDark: style.colorScheme === 'dark',
    ground: token('volet'),
    head: token('surface-2'),
    line: token('trait'),
    text: token('texte'),
    quiet: token('texte-3'),
    chosen: token('texte'),
    chosenGround: token('surligne'),
    wrong: token('annot'),
  };
}

export interface Painted {
  model: GridModel;
  items: VisibleItems;
  view: Viewport;
  measurer: Measurer;
  colours: GridColours;
  font: string;
  /** The cell in which one writes. */
  chosen: { row: number; column: number };
  /** All that is chosen with it. */
  range: CellRange;
}

/** Paints what is in sight; a grid of elements would take several frames for each step of the scroll bar. */
export function paintGrid(context: CanvasRenderingContext2D, painted: Painted): void {
  const { model, items, view, colours, font } = painted;
  const { rows, columns } = model;
  context.font = font;
  context.textBaseline = 'middle';
  context.fillStyle = colours.ground;
  context.fillRect(0, 0, view.width + HEAD.width, view.height + HEAD.height);
  context.save();
  context.beginPath();
  context.rect(HEAD.width, HEAD.height, view.width, view.height);
  context.clip();
  context.translate(HEAD.width - view.left, HEAD.height - view.top);
  paintLines(context, painted);
  const looks = looksInSight(painted);
  for (const { look, box } of looks) {
    if (!look.fill) continue;
    context.fillStyle = `#${look.fill}`;
    context.fillRect(box.x - 1, box.y - 1, box.width + 1, box.height + 1);
  }
  for (const { cell, left, top, width, height } of items.merges) {
    const fill = cell?.look?.fill;
    context.fillStyle = fill ? `#${fill}` : colours.ground;
    context.fillRect(left, top, width - 1, height - 1);
  }
  if (!isOneCell(painted.range)) paintChosen(context, painted);
  for (const { look, box } of looks) paintBorders(context, look, box, colours);
  for (const cell of items.cells) {
    const top = rows.offsets[cell.row - 1] ?? 0;
    paintText(context, painted, cell, top, (rows.offsets[cell.row] ?? 0) - top);
  }
  for (const merge of items.merges) paintText(context, painted, merge, merge.top, merge.height);
  const box = cellBox(painted);
  const around = isOneCell(painted.range) ? box : rangeBox(painted);
  if (around) {
    const { x, y, width, height } = around;
    // Seen on a ground of any colour.
    for (const [colour, size] of [
      [colours.ground, 4],
      [colours.chosen, 2],
    ] as const) {
      context.strokeStyle = colour;
      context.lineWidth = size;
      context.strokeRect(x, y, width, height);
    }
    context.lineWidth = 1;
  }
  if (box && around !== box) {
    context.strokeRect(box.x - 0.5, box.y - 0.5, box.width, box.height);
  }
  context.restore();
  paintHeads(context, painted, columns.offsets, rows.offsets);
}

function cellBox({ model, chosen }: Painted): Rectangle | null {
  const box = cellRect(model, chosen.column, chosen.row);
  return box && { ...box, x: box.x - HEAD.width, y: box.y - HEAD.height };
}

/** Whole rows and columns end where the grid does. */
function rangeBox({ model: { rows, columns }, range }: Painted): Rectangle {
  const end = ({ count, offsets }: Axis, at: number) => offsets[Math.min(at, count)] ?? 0;
  const [x, y] = [end(columns, range.left - 1), end(rows, range.top - 1)];
  return { x, y, width: end(columns, range.right) - x, height: end(rows, range.bottom) - y };
}

/** The ground of several cells, but for the one in which one writes. */
function paintChosen(context: CanvasRenderingContext2D, painted: Painted): void {
  const [range, cell] = [rangeBox(painted), cellBox(painted)];
  context.save();
  context.globalAlpha = 0.5;
  context.fillStyle = painted.colours.chosenGround;
  context.beginPath();
  context.rect(range.x, range.y, range.width, range.height);
  if (cell) context.rect(cell.x, cell.y, cell.width, cell.height);
  context.fill('evenodd');
  context.restore();
}

function paintLines(
  context: CanvasRenderingContext2D,
  { model: { rows, columns }, items, view, colours }: Painted,
): void {
  context.strokeStyle = colours.line;
  context.beginPath();
  const [right = 0, bottom = 0] = [columns.offsets.at(-1), rows.offsets.at(-1)];
  for (const row of items.rows) {
    const y = Math.round(rows.offsets[row] ?? 0) - 0.5;
    context.moveTo(view.left, y);
    context.lineTo(Math.min(view.left + view.width, right), y);
  }
  // A text that runs over is not cut by a line.
  const texts = Map.groupBy(
    items.cells.filter(({ text }) => text !== ''),
    ({ row }) => row,
  );
  for (const column of items.columns) {
    const x = Math.round(columns.offsets[column] ?? 0) - 0.5;
    for (const row of items.rows) {
      if (texts.get(row)?.some((one) => one.left < x - 1 && one.left + one.width > x + 1)) continue;
      context.moveTo(x, rows.offsets[row - 1] ?? 0);
      context.lineTo(x, Math.min(rows.offsets[row] ?? 0, bottom));
    }
  }
  context.stroke();
}

/** The cells in sight that have more to show than their texts. */
function looksInSight({ model, items }: Painted): { look: CellLook; box: Rectangle }[] {
  const { rows, columns } = model;
  return items.rows.flatMap((row) =>
    items.columns.flatMap((column) => {
      const look = model.at(row, column)?.look;
      if (!look?.fill && !look?.lines) return [];
      const [x, y] = [columns.offsets[column - 1] ?? 0, rows.offsets[row - 1] ?? 0];
      const width = (columns.offsets[column] ?? 0) - x;
      return [{ look, box: { x, y, width, height: (rows.offsets[row] ?? 0) - y } }];
    }),
  );
}

/** In place of the thin lines between all cells. */
function paintBorders(
  context: CanvasRenderingContext2D,
  { lines = {} }: CellLook,
  { x, y, width, height }: Rectangle,
  colours: GridColours,
): void {
  const edges = {
    top: (size: number) => [x - 1, y - Math.ceil((size + 1) / 2), width + 1, size],
    bottom: (size: number) => [x - 1, y + height - Math.ceil((size + 1) / 2), width + 1, size],
    left: (size: number) => [x - Math.ceil((size + 1) / 2), y - 1, size, height + 1],
    right: (size: number) => [x + width - Math.ceil((size + 1) / 2), y - 1, size, height + 1],
  } as const;
  for (const side of ['top', 'right', 'bottom', 'left'] as const) {
    const line = lines[side];
    if (!line) continue;
    const [left = 0, top = 0, wide = 0, high = 0] = edges[side](line.width);
    context.fillStyle = lineColour(line, colours);
    context.fillRect(left, top, wide, high);
  }
}

/** The first letter of a text says how it is read. */
const RIGHT_TO_LEFT = /^[^\p{L}]*[\p{Script=Arabic}\p{Script=Hebrew}]/u;

function paintText(
  context: CanvasRenderingContext2D,
  { colours, font, measurer }: Painted,
  laid: LaidCell | LaidMerge,
  top: number,
  height: number,
): void {
  if (laid.text === '') return;
  const { text, align, left, width, cell } = laid;
  // Most texts fit, and a clip costs more than its text.
  const isCut = height < FONT_SIZE * 1.4 || measurer.width(text, cell) + PADDING > width;
  if (isCut) {
    context.save();
    context.beginPath();
    context.rect(left, top, width, height);
    context.clip();
  }
  context.fillStyle = cell?.type === 'e' ? colours.wrong : letterColour(cell?.look, colours);
  context.font = fontOf(cell?.look, font);
  context.textAlign = align;
  const x =
    align === 'left'
      ? left + PADDING
      : align === 'right'
        ? left + width - PADDING
        : left + width / 2;
  context.direction = RIGHT_TO_LEFT.test(text) ? 'rtl' : 'ltr';
  context.fillText(text, x, top + height / 2 + 1);
  if (isCut) context.restore();
}

function paintHeads(
  context: CanvasRenderingContext2D,
  { items, view, colours, range }: Painted,
  columns: Float64Array,
  rows: Float64Array,
): void {
  const { width, height } = HEAD;
  context.textAlign = 'center';
  const head = (
    text: string,
    isChosen: boolean,
    box: readonly [number, number, number, number],
  ) => {
    const [x, y, w, h] = box;
    context.fillStyle = isChosen ? colours.chosenGround : colours.head;
    context.fillRect(...box);
    context.strokeStyle = colours.line;
    context.strokeRect(x - 0.5, y - 0.5, w, h);
    context.fillStyle = isChosen ? colours.text : colours.quiet;
    context.fillText(text, x + w / 2, y + h / 2 + 1);
  };
  const clipped = (box: readonly [number, number, number, number], paint: () => void) => {
    context.save();
    context.beginPath();
    context.rect(...box);
    context.clip();
    paint();
    context.restore();
  };
  clipped([width, 0, view.width, height], () => {
    for (const column of items.columns) {
      const from = columns[column - 1] ?? 0;
      const size = (columns[column] ?? 0) - from;
      head(colName(column), column >= range.left && column <= range.right, [
        width + from - view.left,
        0,
        size,
        height,
      ]);
    }
  });
  clipped([0, height, width, view.height], () => {
    for (const row of items.rows) {
      const from = rows[row - 1] ?? 0;
      const size = (rows[row] ?? 0) - from;
      head(String(row), row >= range.top && row <= range.bottom, [
        0,
        height + from - view.top,
        width,
        size,
      ]);
    }
  });
  head('', false, [0, 0, width, height]);
}

export interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Where a cell is, or the merged ones that hold it; null outside of the grid. */
export function cellRect(model: GridModel, column: number, row: number): Rectangle | null {
  const { rows, columns } = model;
  if (row < 1 || column < 1 || row > rows.count || column > columns.count) return null;
  const merge = mergeAt(model, { row, column });
  const { top, left, bottom, right } = merge ?? {
    top: row,
    left: column,
    bottom: row,
    right: column,
  };
  const [x, y] = [columns.offsets[left - 1] ?? 0, rows.offsets[top - 1] ?? 0];
  return {
    x: x + HEAD.width,
    y: y + HEAD.height,
    width: (columns.offsets[right] ?? 0) - x,
    height: (rows.offsets[bottom] ?? 0) - y,
  };
}
