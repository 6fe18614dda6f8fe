import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { TableCell, TableShape } from '../scene/shapes.ts';
import { cellsOf, changeCell } from './cells.ts';

const spanOf = (count: number | undefined) => Math.max(1, count ?? 1);
const byteLength = (text: string) => new ByteOffsets(text).toBytes(text.length);

/** A cell and its neighbour are one, with the words of both. Nothing when none stands there, or one of another size. */
export function joinCells(
  table: TableShape,
  row: number,
  column: number,
  side: 'right' | 'below',
): TableShape | undefined {
  const cells = cellsOf(table);
  const find = (r: number, c: number) =>
    cells.find((one) => one.row === r && one.column === c)?.cell;
  const own = find(row, column);
  const [rows, cols] = [spanOf(own?.rows), spanOf(own?.cols)];
  const [below, beside] = side === 'right' ? [row, column + cols] : [row + rows, column];
  const next = find(below, beside);
  if (!own || !next) return undefined;
  const isRight = side === 'right';
  if (isRight ? spanOf(next.rows) !== rows : spanOf(next.cols) !== cols) return undefined;
  const more = isRight ? { cols: cols + spanOf(next.cols) } : { rows: rows + spanOf(next.rows) };
  const emptied = changeCell(table, below, beside, () => ({ text: '' }));
  return changeCell(emptied, row, column, () => ({ ...own, ...wordsOf(own, next), ...more }));
}

/** In a line each, as they looked. */
function wordsOf(one: TableCell, other: TableCell): Pick<TableCell, 'text' | 'spans'> {
  const text = [one.text, other.text].filter((words) => words !== '').join('\n');
  const by = byteLength(text) - byteLength(other.text);
  const moved = (other.spans ?? []).map((span) => ({
    ...span,
    start: span.start + by,
    end: span.end + by,
  }));
  const spans = [...(one.spans ?? []), ...moved];
  return { text, ...(spans.length > 0 && { spans }) };
}

/** Its words stay in the first of the cells that it was made of. Nothing when it was not joined. */
export function splitCell(table: TableShape, row: number, column: number): TableShape | undefined {
  const { rows, cols } = table.cells?.[row]?.[column] ?? {};
  if (spanOf(rows) === 1 && spanOf(cols) === 1) return undefined;
  return changeCell(table, row, column, ({ rows: _rows, cols: _cols, ...cell }) => cell);
}
