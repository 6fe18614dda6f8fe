import type { CellLine, CellLook, WorkbookSheet } from '@dovrane/engines/sheets/records.ts';
import { buildGridModel, type GridModel, type Measurer } from '../grid/gridModel.ts';
import { visibleGridItems, type LaidMerge } from '../grid/visibleItems.ts';

/** Of A4 and Letter, what the narrower one has between its margins, in pixels. */
const UPRIGHT = 670;
const LYING = 930;
/** Smaller letters are not easy to read: what is wider goes on beside. */
const SMALLEST = 0.65;
/** Browsers take minutes for more, and may give up. */
const MOST_CELLS = 30_000;

interface Stretch {
  left: number;
  width: number;
}

/** A cell without its text, which may run over others. */
interface PrintedGround extends Stretch {
  fill: string | undefined;
  lines: (CellLine & { side: string })[];
}

interface PrintedText extends Stretch, Pick<LaidMerge, 'height' | 'text' | 'align'> {
  look: CellLook | undefined;
}

interface PrintedRow {
  row: number;
  height: number;
  grounds: PrintedGround[];
  texts: PrintedText[];
}

export interface PrintedSheet {
  /** The last row on paper, where the sheet goes on. */
  endsAt: number | undefined;
  isLying: boolean;
  scale: number;
  /** What stands side by side on one page; the next one follows behind the last row. */
  bands: (Stretch & { rows: PrintedRow[] })[];
}

/** All that is to be seen of a sheet, as it is laid out on paper; undefined when there is nothing. */
export function printedSheet(sheet: WorkbookSheet, measurer: Measurer): PrintedSheet | undefined {
  const model = buildGridModel(sheet, measurer);
  if (!model) return undefined;
  const last = lastPrinted(model);
  const all = rowsOf(model, last, measurer);
  const rows = all.slice(
    0,
    all.findLastIndex(({ grounds, texts }) => grounds.length + texts.length) + 1,
  );
  const width = rows.reduce(
    (most, { grounds, texts }) =>
      [...grounds, ...texts].reduce((end, one) => Math.max(end, one.left + one.width), most),
    0,
  );
  if (rows.length === 0 || width === 0) return undefined;
  const isLying = width > UPRIGHT;
  const paper = isLying ? LYING : UPRIGHT;
  const scale = Math.max(SMALLEST, Math.min(1, paper / width));
  const bands = bandsOf(model, width, paper / scale).map(({ left, width }) => {
    const isIn = (one: Stretch) => one.left < left + width && one.left + one.width > left;
    const within = rows.map(({ grounds, texts, ...row }) => {
      return { ...row, grounds: grounds.filter(isIn), texts: texts.filter(isIn) };
    });
    return { left, width, rows: within };
  });
  return { endsAt: last < model.rows.count ? last : undefined, isLying, scale, bands };
}

function lastPrinted({ rows, filled }: GridModel): number {
  let cells = 0;
  for (let row = 1; row <= rows.count; row += 1) {
    cells += filled.get(row).length;
    if (cells > MOST_CELLS) return row - 1;
  }
  return rows.count;
}

function rowsOf(model: GridModel, last: number, measurer: Measurer): PrintedRow[] {
  const { columns, rows } = model;
  const [width = 0, height = 0] = [columns.offsets.at(-1), rows.offsets[last]];
  const items = visibleGridItems(model, { top: 0, left: 0, width, height }, 0, measurer);
  const cells = Map.groupBy(items.cells, ({ row }) => row);
  const merges = Map.groupBy(items.merges, ({ range }) => range.top);
  return items.rows.map((row) => {
    const height = (rows.offsets[row] ?? 0) - (rows.offsets[row - 1] ?? 0);
    const grounds = items.columns.flatMap((column): PrintedGround[] => {
      const look = model.at(row, column)?.look;
      const linesAt = (row: number, column: number) => model.at(row, column)?.look?.lines;
      // Between two cells is one line, whichever of them has it.
      const lines = Object.entries({
        top: row === items.rows[0] ? look?.lines?.top : undefined,
        right: look?.lines?.right ?? linesAt(row, column + 1)?.left,
        bottom: look?.lines?.bottom ?? linesAt(row + 1, column)?.top,
        left: column === items.columns[0] ? look?.lines?.left : undefined,
      }).flatMap(([side, line]) => (line ? [{ ...line, side }] : []));
      if (!look?.fill && lines.length === 0) return [];
      const left = columns.offsets[column - 1] ?? 0;
      return [{ left, width: (columns.offsets[column] ?? 0) - left, fill: look?.fill, lines }];
    });
    const laid = [
      ...(cells.get(row) ?? []).map((cell) => ({ ...cell, height })),
      ...(merges.get(row) ?? []),
    ];
    const texts = laid
      .filter(({ text }) => text !== '')
      .map(({ left, width, height, text, align, cell }): PrintedText => {
        return { left, width, height, text, align, look: cell?.look };
      });
    return { row, height, grounds, texts };
  });
}

/** Whole columns, as many as there is room for; a very wide one has a page for itself. */
function bandsOf({ columns }: GridModel, end: number, room: number): Stretch[] {
  const bands: Stretch[] = [];
  let left = 0;
  for (let column = 1; column <= columns.count; column += 1) {
    const [from = 0, to = 0] = columns.offsets.slice(column - 1, column + 1);
    if (from >= end) break;
    if (to - left > room && from > left) {
      bands.push({ left, width: from - left });
      left = from;
    }
  }
  return [...bands, { left, width: end - left }];
}
