import { MOST_CELLS, MOST_COLUMNS } from '@dovrane/engines/document/story.ts';

export const USUAL_SIZE = { rows: 3, columns: 3 };

export interface TableSize {
  rows: number;
  columns: number;
}

/** What is wrong with a size, and the most that would be possible. Larger tables could not be shown. */
export interface RefusedSize {
  rows?: { max: number; cols: number };
  columns?: { max: number };
}

export function checkTableSize({ rows, columns }: TableSize): RefusedSize | null {
  const isCount = (value: number) => Number.isInteger(value) && value >= 1;
  const cols = Math.max(1, Math.min(MOST_COLUMNS, Number.isInteger(columns) ? columns : 1));
  const max = Math.floor(MOST_CELLS / cols);
  const areRowsWrong = !isCount(rows) || rows > max;
  const areColumnsWrong = !isCount(columns) || columns > MOST_COLUMNS;
  if (!areRowsWrong && !areColumnsWrong) return null;
  return {
    ...(areRowsWrong && { rows: { max, cols } }),
    ...(areColumnsWrong && { columns: { max: MOST_COLUMNS } }),
  };
}
