import { readProps } from '@dovrane/engines/lessons/flow/blocks.ts';
import { listIn, recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { TableCells } from '../structure/tableCells.ts';

// Charts and comparisons are written as tables: the first column names what stands in the rows.

export function tableOfChart(props: unknown): TableCells {
  const { cats, series } = readProps('chart', props);
  const count = Math.max(cats.length, ...series.map(({ vals }) => vals.length));
  return {
    headers: ['', ...series.map(({ name }) => name)],
    rows: Array.from({ length: count }, (_, row) => [
      cats[row] ?? '',
      ...series.map(({ vals }) => vals[row] ?? ''),
    ]),
  };
}

/** Numbers that nobody has touched are stored as they were, so that others can write beside them. */
export function chartOfTable({ headers, rows }: TableCells, before: unknown): Stored {
  const stored = listIn(recordIn(before)['series']).flatMap((one) => listIn(recordIn(one)['vals']));
  const known = new Map(stored.map((value) => [textIn(value), value]));
  const width = Math.max(headers.length, ...rows.map(({ length }) => length));
  return {
    cats: rows.map(([name = '']) => name),
    series: Array.from({ length: Math.max(0, width - 1) }, (_, at) => ({
      name: headers[at + 1] ?? '',
      vals: rows.map((cells) => known.get(cells[at + 1] ?? '') ?? cells[at + 1] ?? ''),
    })),
  };
}

export const SIGNS = ['positive', 'negative', 'warning', 'info'] as const;

/** A cell of a comparison is "positive|Its text": a sign stays with its text when columns go. */
export const signOf = (cell: string): string => cell.slice(0, Math.max(0, cell.indexOf('|')));
export const textOf = (cell: string): string => cell.slice(cell.indexOf('|') + 1);
export const cellOf = (text: string, sign: string): string => `${sign}|${text}`;

export function tableOfMatrix(props: unknown): TableCells {
  const { columns, rows } = readProps('comparison_matrix', props);
  return {
    headers: ['', ...columns].map((name) => cellOf(name, '')),
    rows: rows.map(({ label, cells }) => [
      cellOf(label, ''),
      ...cells.map(({ status, text }) => cellOf(text, status)),
    ]),
  };
}

export const matrixOfTable = ({ headers, rows }: TableCells): Stored => ({
  columns: headers.slice(1).map(textOf),
  rows: rows.map(([label = '', ...cells]) => ({
    label: textOf(label),
    cells: cells.map((cell) => ({ status: signOf(cell), text: textOf(cell) })),
  })),
});
