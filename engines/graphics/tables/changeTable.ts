import type { TableCell, TableShape } from '../scene/shapes.ts';
import { gridOf } from './cells.ts';

// Rows and columns of a table. Cells that were joined grow and shrink with what is put among them, or taken away.

/** An empty row above the one of that place, as high as its neighbour; behind the last one too. */
export function insertRow(table: TableShape, at: number): TableShape {
  const cells = gridOf(table).map((row, r) =>
    row.map((cell) => (r < at && r + spanOf(cell.rows) > at ? withRows(cell, 1) : cell)),
  );
  const height = table.rows[Math.max(0, at - 1)] ?? 36;
  const empty = table.cols.map((): TableCell => ({ text: '' }));
  return {
    ...table,
    rows: table.rows.toSpliced(at, 0, height),
    cells: cells.toSpliced(at, 0, empty),
  };
}

/** Nothing is left when it was the last one. */
export function removeRow(table: TableShape, at: number): TableShape | undefined {
  if (table.rows.length < 2) return undefined;
  const grid = gridOf(table);
  const cells = grid.map((row, r) =>
    row.map((cell, c) => {
      if (r < at) return r + spanOf(cell.rows) > at ? withRows(cell, -1) : cell;
      const above = r === at + 1 ? grid[at]?.[c] : undefined;
      // What began in the row goes on below it.
      return above && spanOf(above.rows) > 1 ? withRows(above, -1) : cell;
    }),
  );
  return { ...table, rows: table.rows.toSpliced(at, 1), cells: cells.toSpliced(at, 1) };
}

export const insertColumn = (table: TableShape, at: number): TableShape =>
  onSide(insertRow(onSide(table), at));

export function removeColumn(table: TableShape, at: number): TableShape | undefined {
  const left = removeRow(onSide(table), at);
  return left && onSide(left);
}

export const LEAST_CELL = 24;

/** A cell as much wider and higher; where it was joined, its last column and row are. */
export function growCell(
  table: TableShape,
  { row, column }: { row: number; column: number },
  by: { w?: number; h?: number },
): TableShape {
  const { rows, cols } = gridOf(table)[row]?.[column] ?? {};
  const grow = (lengths: readonly number[], last: number, more = 0) =>
    lengths.map((length, at) => (at === last ? Math.max(LEAST_CELL, length + more) : length));
  return {
    ...table,
    cols: grow(table.cols, column + spanOf(cols) - 1, by.w),
    rows: grow(table.rows, row + spanOf(rows) - 1, by.h),
  };
}

const spanOf = (count: number | undefined) => Math.max(1, count ?? 1);

function withRows({ rows, ...cell }: TableCell, more: number): TableCell {
  const count = spanOf(rows) + more;
  return count > 1 ? { ...cell, rows: count } : cell;
}

/** Its rows are columns, and the other way round. */
function onSide(table: TableShape): TableShape {
  const grid = gridOf(table);
  const cells = table.cols.map((_, column) =>
    grid.map((row): TableCell => {
      const { cols, rows, ...cell } = row[column] ?? { text: '' };
      return { ...cell, ...(rows && { cols: rows }), ...(cols && { rows: cols }) };
    }),
  );
  return { ...table, cols: table.rows, rows: table.cols, cells };
}
