import { expect, it } from 'vitest';
import type { TableShape } from '../scene/shapes.ts';
import { cellsOf, newTable } from './cells.ts';
import { insertColumn, insertRow, removeColumn, removeRow } from './changeTable.ts';

/** Two by two cells of it are one. */
const joined: TableShape = {
  ...newTable('t', { x: 0, y: 0 }, 3, 3),
  cells: [
    [{ text: 'a', cols: 2, rows: 2 }, { text: '' }, { text: 'b' }],
    [{ text: '' }, { text: '' }, { text: 'c' }],
    [{ text: 'd' }, { text: 'e' }, { text: 'f' }],
  ],
};

/** Each cell that shows, with its columns and rows. */
const shown = (table: TableShape | undefined) =>
  table &&
  cellsOf(table)
    .map(({ cell, box }) => `${cell.text || '-'}${box.w / 140}${box.h / 36}`)
    .join(' ');

it('puts rows and columns among joined cells, and takes them away', () => {
  const cases: [says: string, table: TableShape | undefined, cells: string | undefined][] = [
    ['as it is', joined, 'a22 b11 c11 d11 e11 f11'],
    ['a row within', insertRow(joined, 1), 'a23 b11 -11 c11 d11 e11 f11'],
    ['a row above', insertRow(joined, 0), '-11 -11 -11 a22 b11 c11 d11 e11 f11'],
    ['a row at the end', insertRow(joined, 3), 'a22 b11 c11 d11 e11 f11 -11 -11 -11'],
    ['a column within', insertColumn(joined, 1), 'a32 b11 c11 d11 -11 e11 f11'],
    ['without its first row', removeRow(joined, 0), 'a21 c11 d11 e11 f11'],
    ['without its second row', removeRow(joined, 1), 'a21 b11 d11 e11 f11'],
    ['without its first column', removeColumn(joined, 0), 'a12 b11 c11 e11 f11'],
    ['without anything', removeRow(newTable('t', { x: 0, y: 0 }, 1, 2), 0), undefined],
  ];
  for (const [says, table, cells] of cases) expect(shown(table), says).toBe(cells);
});
