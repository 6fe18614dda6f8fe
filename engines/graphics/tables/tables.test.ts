import { expect, it } from 'vitest';
import type { TableShape } from '../scene/shapes.ts';
import { cellsOf, newTable } from './cells.ts';
import { insertColumn, insertRow, removeColumn, removeRow } from './changeTable.ts';
import { joinCells, splitCell } from './joinCells.ts';
import { sortRows } from './sortRows.ts';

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

it('joins cells with their neighbours, and parts them again', () => {
  const table: TableShape = {
    ...newTable('t', { x: 0, y: 0 }, 2, 2),
    cells: [
      [
        { text: 'é', bg: '#eeeeee' },
        { text: 'b', spans: [{ start: 0, end: 1, bold: true }] },
      ],
      [{ text: 'c' }, { text: 'd' }],
    ],
  };
  const across = joinCells(table, 0, 0, 'right');
  expect(across?.cells?.[0]).toEqual([
    { text: 'é\nb', bg: '#eeeeee', cols: 2, spans: [{ start: 3, end: 4, bold: true }] },
    { text: '' },
  ]);
  const below = joinCells(table, 0, 0, 'below');
  expect(shown(below && joinCells(below, 0, 0, 'right')), 'of another height').toBe(undefined);
  expect(shown(joinCells(table, 0, 1, 'right')), 'at the edge').toBe(undefined);
  expect(shown(below && splitCell(below, 0, 0))).toBe('é\nc11 b11 -11 d11');
  expect(splitCell(table, 0, 0)).toBe(undefined);
});

it('sorts rows by a column', () => {
  const order = (column: string[], hasTitle = false) => {
    const cells = column.map((text, row) => [
      { text, ...(hasTitle && row === 0 && { bg: '#dddddd' }) },
    ]);
    const table = { ...newTable('t', { x: 0, y: 0 }, column.length, 1), cells };
    return [sortRows(table, 0), sortRows(table, 0, true)].map((sorted) =>
      sorted.cells?.map(([cell]) => cell?.text).join(' '),
    );
  };
  expect(order(['10', '', '9', '1’250', '−3'])).toEqual(['−3 9 10 1’250 ', '1’250 10 9 −3 ']);
  expect(order(['zu', 'Äpfel', 'Bier', '5 €'])).toEqual(['5 € Äpfel Bier zu', 'zu Bier Äpfel 5 €']);
  expect(order(['Name', 'b', 'a'], true)).toEqual(['Name a b', 'Name b a']);
  // A joined cell holds its two rows together.
  const held = sortRows(joined, 2);
  expect(shown(held)).toBe('a22 b11 c11 d11 e11 f11');
  expect(shown(sortRows(joined, 2, true))).toBe('d11 e11 f11 a22 b11 c11');
});
