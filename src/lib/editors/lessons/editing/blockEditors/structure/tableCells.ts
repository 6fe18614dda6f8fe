import { copiedRows } from '@dovrane/engines/sheets/copiedRows.ts';

export interface TableCells {
  headers: readonly string[];
  /** They may be shorter than the table is wide. */
  rows: readonly (readonly string[])[];
}

export interface CellPlace {
  row: number;
  column: number;
}

/** Above the first row stand the headers. */
export const HEAD = -1;

export const widthOf = ({ headers, rows }: TableCells): number =>
  rows.reduce((most, { length }) => Math.max(most, length), Math.max(headers.length, 1));

/** The cells of each column, by which it can be told from the others. */
export const columnsOf = (table: TableCells): string[][] =>
  Array.from({ length: widthOf(table) }, (_, column) =>
    [table.headers, ...table.rows].map((cells) => cells[column] ?? ''),
  );

/** Writes one text or several, of which the first goes to this place. Rows come where there are none yet. */
export function writeCells(
  table: TableCells,
  { row, column }: CellPlace,
  written: readonly (readonly string[])[],
): Partial<TableCells> {
  const { headers, rows } = table;
  const isHead = row === HEAD;
  const below = isHead ? written.slice(1) : written;
  const from = isHead ? 0 : row;
  const [head = []] = written;
  const length = Math.max(rows.length, from + below.length);
  return {
    ...(isHead && { headers: filled(headers, column, head) }),
    ...(below.length > 0 && {
      rows: Array.from({ length }, (_, at) => {
        const cells = rows[at] ?? emptyRow(table);
        const texts = below[at - from];
        return texts ? filled(cells, column, texts) : cells;
      }),
    }),
  };
}

const filled = (cells: readonly string[], from: number, texts: readonly string[]): string[] =>
  Array.from(
    { length: Math.max(cells.length, from + texts.length) },
    (_, at) => texts[at - from] ?? cells[at] ?? '',
  );

const emptyRow = (table: TableCells): string[] => Array<string>(widthOf(table)).fill('');

export const addRow = (table: TableCells): Partial<TableCells> => ({
  rows: [...table.rows, emptyRow(table)],
});

export const deleteRow = ({ rows }: TableCells, row: number): Partial<TableCells> => ({
  rows: rows.toSpliced(row, 1),
});

export const addColumn = ({ headers, rows }: TableCells): TableCells => ({
  headers: [...headers, ''],
  rows: rows.map((cells) => [...cells, '']),
});

export const deleteColumn = ({ headers, rows }: TableCells, column: number): TableCells => ({
  headers: headers.toSpliced(column, 1),
  rows: rows.map((cells) => cells.toSpliced(column, 1)),
});

/** Copied cells; nothing for a text, whatever lines it has. */
export function pastedCells(data: Pick<DataTransfer, 'getData'>): string[][] | undefined {
  const text = data.getData('text/plain');
  if (!text.includes('\t') && !/<table\b/i.test(data.getData('text/html'))) return undefined;
  const rows = copiedRows(text);
  return rows.length > 1 || (rows[0]?.length ?? 0) > 1 ? rows : undefined;
}
