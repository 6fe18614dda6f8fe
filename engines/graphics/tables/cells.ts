import type { Box, Point, TableCell, TableShape, TextShape } from '../scene/shapes.ts';
import { lineRooms, startsOf } from '../text/lineRooms.ts';

export interface PlacedCell {
  row: number;
  column: number;
  cell: TableCell;
  box: Box;
}

const EMPTY: TableCell = { text: '' };
const sum = (lengths: readonly number[]) => lengths.reduce((all, one) => all + one, 0);

/** Those that can be seen: a joined one covers its neighbours. */
export function cellsOf(table: TableShape): PlacedCell[] {
  const covered = new Set<string>();
  return table.rows.flatMap((_, row) =>
    table.cols.flatMap((_, column) => {
      if (covered.has(`${row}|${column}`)) return [];
      const cell = table.cells?.[row]?.[column] ?? EMPTY;
      const [below, beside] = [
        row + Math.max(1, cell.rows ?? 1),
        column + Math.max(1, cell.cols ?? 1),
      ];
      for (let r = row; r < Math.min(below, table.rows.length); r += 1) {
        for (let c = column; c < Math.min(beside, table.cols.length); c += 1)
          covered.add(`${r}|${c}`);
      }
      const box = {
        x: table.x + sum(table.cols.slice(0, column)),
        y: table.y + sum(table.rows.slice(0, row)),
        w: sum(table.cols.slice(column, beside)),
        h: sum(table.rows.slice(row, below)),
      };
      return [{ row, column, cell, box }];
    }),
  );
}

/** An empty one, whose left top corner stands at a point. */
export const newTable = (id: string, at: Point, rows: number, columns: number): TableShape => ({
  id,
  kind: 'table',
  ...at,
  fill: '#ffffff',
  stroke: '#a8a29e',
  strokeWidth: 1,
  cols: Array<number>(columns).fill(140),
  rows: Array<number>(rows).fill(36),
});

export const cellId = (table: string, row: number, column: number) => `${table}|${row}|${column}`;

/** Which cell an id means; nothing when it is that of a shape. */
export function readCellId(id: string): { table: string; row: number; column: number } | undefined {
  const [, table, row, column] = /^(.+)\|(\d+)\|(\d+)$/s.exec(id) ?? [];
  return table === undefined ? undefined : { table, row: Number(row), column: Number(column) };
}

/** How far letters stand from the lines of a table. */
export const CELL_MARGIN = 8;
const LOOK = { fontSize: 16, fontFamily: 'Inter', fill: '#1c1917', stroke: 'none', strokeWidth: 0 };

/** What stands in a cell, as a text of its own. */
export function cellText({ id }: TableShape, { row, column, cell, box }: PlacedCell): TextShape {
  const { text, spans, align } = cell;
  const [first] = lineRooms({ text, spans, fontSize: LOOK.fontSize }, startsOf(text).slice(0, 2));
  return {
    id: cellId(id, row, column),
    kind: 'text',
    x: box.x + CELL_MARGIN,
    // Large letters in its first line stand lower: they remain in the cell.
    y: box.y + CELL_MARGIN - (first?.top ?? 0),
    text,
    ...LOOK,
    wrapWidth: Math.max(1, box.w - 2 * CELL_MARGIN),
    ...(align && { align }),
    ...(spans && { spans }),
  };
}

/** All cells, also those that no file has named yet. */
export const gridOf = ({ rows, cols, cells }: TableShape): TableCell[][] =>
  rows.map((_, row) => cols.map((_, column) => cells?.[row]?.[column] ?? EMPTY));

/** The same table with another cell in that place. */
export function changeCell(
  table: TableShape,
  row: number,
  column: number,
  change: (cell: TableCell) => TableCell,
): TableShape {
  const cells = gridOf(table).map((cells, r) =>
    cells.map((cell, c) => (r === row && c === column ? change(cell) : cell)),
  );
  return { ...table, cells };
}
