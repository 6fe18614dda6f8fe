import type {
  SheetCells,
  SheetLayout,
  WorkbookCell,
  WorkbookSheet,
} from '@dovrane/engines/sheets/records.ts';
import type { CellRange } from '@dovrane/engines/sheets/references.ts';

/** Rows or columns one behind the other. */
export interface Axis {
  count: number;
  /** Where each ends, behind a leading 0. */
  offsets: Float64Array;
}

/** What a sheet is laid out from. Nothing in it is copied from the workbook. */
export interface GridModel {
  /** By row and column: "3:1" is A3. */
  cells: { get(key: string): WorkbookCell | undefined };
  /** The columns of a row that have something to show, ascending. */
  filled: { get(row: number): readonly number[] };
  at(row: number, column: number): WorkbookCell | undefined;
  rows: Axis;
  columns: Axis;
  merges: readonly CellRange[];
  /** The merged cells that reach into a stretch of rows, by its number. */
  mergesByBucket: ReadonlyMap<number, readonly number[]>;
}

/** What texts are measured with. */
export interface Measurer {
  text(cell: WorkbookCell): string;
  /** The same in less room, the longest first. */
  shorter?(cell: WorkbookCell): readonly string[];
  /** In pixels, as the cell has it. */
  width(text: string, cell?: WorkbookCell): number;
  /** What a cell needs beside its text. */
  padding: number;
  isNumber(cell: WorkbookCell): boolean;
}

export const BUCKET = 64;

export const isShown = (cell: WorkbookCell | undefined): cell is WorkbookCell =>
  cell?.value !== undefined && cell.value !== '';

/** Null for a sheet without anything. `room` is what shall be there at least, such as rows to go on in. */
export function buildGridModel(
  { cells, layout }: WorkbookSheet,
  measurer?: Measurer | null,
  room: { rows: number; columns: number } = { rows: 0, columns: 0 },
): GridModel | null {
  const { merges } = layout;
  const last = (of: 'bottom' | 'right') => merges.reduce((most, one) => Math.max(most, one[of]), 0);
  const rows = Math.max(cells.lastRow, last('bottom'), room.rows);
  let columns = Math.max(cells.lastColumn, last('right'), room.columns);
  if (rows === 0) return null;
  if (measurer) columns += keptOverflow(layout, cells, columns, measurer);
  const filled = filledColumns(cells);
  return {
    cells: {
      get(key) {
        const [row, column] = key.split(':').map(Number);
        return cells.at(row ?? 0, column ?? 0);
      },
    },
    filled: { get: filled },
    at: (row, column) => cells.at(row, column),
    rows: rowAxis(layout, rows),
    columns: columnAxis(layout, columns),
    merges,
    mergesByBucket: bucketsOf(merges),
  };
}

/** Rows are looked at again and again while one scrolls. */
function filledColumns(cells: SheetCells): (row: number) => readonly number[] {
  const known = new Map<number, readonly number[]>();
  return (row) => {
    const before = known.get(row);
    if (before) return before;
    const columns = Array.from(cells.columnsOf(row)).filter((column) =>
      isShown(cells.at(row, column)),
    );
    if (known.size > 2000) known.clear();
    known.set(row, columns);
    return columns;
  };
}

const axes = new WeakMap<SheetLayout, Map<string, Axis>>();

/** A typed letter changes neither heights nor widths. */
function keptAxis(layout: SheetLayout, key: string, make: () => Axis): Axis {
  const ofLayout = axes.get(layout) ?? new Map<string, Axis>();
  axes.set(layout, ofLayout);
  const axis = ofLayout.get(key) ?? make();
  ofLayout.set(key, axis);
  return axis;
}

const rowAxis = (layout: SheetLayout, count: number) =>
  keptAxis(layout, `rows ${count}`, () => {
    const { rows, defaultRowHeight, rowsHiddenByDefault } = layout;
    const usual = rowsHiddenByDefault ? 0 : defaultRowHeight;
    return axisOf(count, (row) => {
      const own = rows.get(row);
      return own ? (own.hidden ? 0 : own.height) : usual;
    });
  });

const columnAxis = (layout: SheetLayout, count: number) =>
  keptAxis(layout, `columns ${count}`, () =>
    axisOf(count, (column) => columnWidth(layout, column)),
  );

export function columnWidth({ columns, defaultColumnWidth }: SheetLayout, column: number): number {
  const own = columns.find(({ first, last }) => column >= first && column <= last);
  return own ? (own.hidden ? 0 : own.width) : defaultColumnWidth;
}

function axisOf(count: number, size: (index: number) => number): Axis {
  const offsets = new Float64Array(count + 1);
  for (let index = 1; index <= count; index += 1) {
    offsets[index] = (offsets[index - 1] ?? 0) + size(index);
  }
  return { count, offsets };
}

function bucketsOf(merges: readonly CellRange[]): Map<number, number[]> {
  const buckets = new Map<number, number[]>();
  for (const [index, { top, bottom }] of merges.entries()) {
    for (let at = Math.floor(top / BUCKET); at <= Math.floor(bottom / BUCKET); at += 1) {
      const bucket = buckets.get(at);
      if (bucket) bucket.push(index);
      else buckets.set(at, [index]);
    }
  }
  return buckets;
}

const overflows = new WeakMap<SheetLayout, Map<number, number>>();

/** A typed letter asks for no further look at all texts: who writes has some room anyway. */
function keptOverflow(
  layout: SheetLayout,
  cells: SheetCells,
  columns: number,
  measurer: Measurer,
): number {
  const ofLayout = overflows.get(layout) ?? new Map<number, number>();
  overflows.set(layout, ofLayout);
  const further = ofLayout.get(columns) ?? overflowColumns(layout, cells, columns, measurer);
  ofLayout.set(columns, further);
  return further;
}

/** How many columns the longest text needs that runs out of the last one. */
export function overflowColumns(
  layout: SheetLayout,
  cells: SheetCells,
  columns: number,
  { text, width, padding, isNumber }: Measurer,
): number {
  const usual = layout.defaultColumnWidth;
  if (usual === 0) return 0;
  const { offsets } = columnAxis(layout, columns);
  const end = offsets[columns] ?? 0;
  let most = 0;
  /** No letter is wider; measuring every text would take half a second. */
  const widest = width('W');
  for (let row = 1; row <= cells.lastRow; row += 1) {
    const ofRow = cells.columnsOf(row);
    let column = 0;
    let cell: WorkbookCell | undefined;
    for (let at = ofRow.length - 1; at >= 0 && !isShown(cell); at -= 1) {
      column = ofRow[at] ?? 0;
      cell = cells.at(row, column);
    }
    if (!isShown(cell) || cell.horizontal === 'right' || isNumber(cell)) continue;
    const [from, to] = [offsets[column - 1] ?? 0, offsets[column] ?? 0];
    const own = to - from;
    const beyond = (needed: number) =>
      Math.ceil(
        ((cell.horizontal === 'center' ? (needed + own) / 2 : needed) - own - (end - to)) / usual,
      );
    const shown = text(cell);
    if (beyond(shown.length * widest + padding) <= most) continue;
    most = Math.max(most, beyond(width(shown, cell) + padding));
  }
  return most;
}
