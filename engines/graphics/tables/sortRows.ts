import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { TableCell, TableShape } from '../scene/shapes.ts';
import { cellsOf, gridOf, type PlacedCell } from './cells.ts';

/** By what stands in a column; empty cells come last. A row of titles stays, and so do rows that a joined cell holds together. */
export function sortRows(table: TableShape, column: number, isDown = false): TableShape {
  const cells = cellsOf(table);
  const grid = gridOf(table);
  const blocks = rowsTogether(table, cells).map((rows) => ({
    rows,
    key: keyOf(cells, rows, column),
  }));
  const hasTitles = blocks[0]?.rows.length === 1 && isTitle(grid[0]) && !isTitle(grid[1]);
  const titles = hasTitles ? blocks.slice(0, 1) : [];
  const sorted = blocks.slice(titles.length).toSorted(({ key: one }, { key: other }) => {
    if (one === '' || other === '') return Number(one === '') - Number(other === '');
    return isDown ? compare(other, one) : compare(one, other);
  });
  const order = [...titles, ...sorted].flatMap(({ rows }) => rows);
  return {
    ...table,
    rows: order.map((row) => table.rows[row] ?? 0),
    cells: order.map((row) => grid[row] ?? []),
  };
}

function rowsTogether({ rows }: TableShape, cells: readonly PlacedCell[]): number[][] {
  const blocks: number[][] = [];
  let end = 0;
  rows.forEach((_, row) => {
    if (row >= end) blocks.push([]);
    blocks.at(-1)?.push(row);
    const reach = cells.filter((one) => one.row === row).map(({ cell }) => row + (cell.rows ?? 1));
    end = Math.max(end, row + 1, ...reach);
  });
  return blocks;
}

const keyOf = (cells: readonly PlacedCell[], [first]: readonly number[], column: number) =>
  cells
    .find(
      (one) =>
        one.row === first && one.column <= column && column < one.column + (one.cell.cols ?? 1),
    )
    ?.cell.text.trim() ?? '';

/** Whatever is written in it is bold, or has a ground of its own. */
function isTitle(row: readonly TableCell[] = []): boolean {
  const written = row.filter(({ text }) => text !== '');
  const isBold = ({ text, spans = [] }: TableCell) => {
    const length = new ByteOffsets(text).toBytes(text.length);
    return spans.some(({ start, end, bold }) => bold && start === 0 && end >= length);
  };
  return written.length > 0 && written.every((cell) => cell.bg !== undefined || isBold(cell));
}

const letters = new Intl.Collator(undefined, { numeric: true });

function compare(one: string, other: string): number {
  const [a, b] = [numberIn(one), numberIn(other)];
  if (a !== undefined && b !== undefined) return a - b;
  if (a !== undefined || b !== undefined) return a === undefined ? 1 : -1;
  return letters.compare(one, other);
}

/** Also "1’250.50", "1.250,5 €" and "−3 %". */
function numberIn(text: string): number | undefined {
  const bare = text.replace(/[\s'’%\p{Sc}]/gu, '').replace('−', '-');
  const isSmall = /^-?0[.,]/.test(bare);
  const joined = isSmall ? bare : bare.replace(/[.,](?=\d{3}(?!\d))/g, '');
  const written = joined.replace(',', '.');
  return /^-?\d+(\.\d+)?$/.test(written) ? Number(written) : undefined;
}
