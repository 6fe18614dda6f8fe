import { expect, test } from 'vitest';
import {
  addColumn,
  addRow,
  deleteColumn,
  HEAD,
  pastedCells,
  widthOf,
  writeCells,
  type TableCells,
} from './tableCells.ts';

const empty: TableCells = { headers: [], rows: [] };
const uneven: TableCells = { headers: ['A'], rows: [['1'], ['2', '3', '4']] };

test.each([
  ['a header beyond the others', uneven, HEAD, 2, [['C']], { headers: ['A', '', 'C'] }],
  ['a short row alone', uneven, 0, 1, [['x']], { rows: [['1', 'x'], uneven.rows[1]] }],
  [
    'several, from a header on',
    uneven,
    HEAD,
    1,
    [['B'], ['x'], ['y'], ['z']],
    {
      headers: ['A', 'B'],
      rows: [
        ['1', 'x'],
        ['2', 'y', '4'],
        ['', 'z', ''],
      ],
    },
  ],
] as const)('cells are written: %s', (_, table, row, column, texts, written) => {
  expect(writeCells(table, { row, column }, texts)).toEqual(written);
});

test('a table without anything has a column, which can be deleted and comes back', () => {
  expect(addRow(empty)).toEqual({ rows: [['']] });
  const bare = deleteColumn({ headers: ['A'], rows: [['1']] }, 0);
  expect(bare).toEqual({ headers: [], rows: [[]] });
  expect(widthOf(bare)).toBe(1);
  expect(addColumn(bare)).toEqual({ headers: [''], rows: [['']] });
});

test.each([
  [
    'cells',
    'a\tb\n"c\nd"\te\n',
    '',
    [
      ['a', 'b'],
      ['c\nd', 'e'],
    ],
  ],
  ['a column', 'a\nb\n', '<table><tr>', [['a'], ['b']]],
  ['one cell', 'a\n', '<TABLE><tr>', undefined],
  ['lines of a text', 'a\nb', '<p>a<p>b', undefined],
])('what is pasted is told apart: %s', (_, text, html, cells) => {
  expect(pastedCells({ getData: (type) => (type === 'text/html' ? html : text) })).toEqual(cells);
});
