import { expect, test } from 'vitest';
import { addColumn, deleteColumn, writeCells } from '../structure/tableCells.ts';
import { chartOfTable, matrixOfTable, tableOfChart, tableOfMatrix } from './asTable.ts';

test('a chart stays as it is where nobody writes, also its numbers', () => {
  const chart = {
    cats: ['Spring', 'Summer'],
    series: [
      { name: 'Loire', vals: [1020, 350.5] },
      { name: 'Seine', vals: ['560'] },
    ],
  };
  const table = tableOfChart(chart);
  const written = writeCells(table, { row: 1, column: 2 }, [['270']]);
  expect(chartOfTable({ ...table, ...written }, chart)).toEqual({
    ...chart,
    series: [chart.series[0], { name: 'Seine', vals: ['560', '270'] }],
  });
  expect(chartOfTable({ ...table, ...deleteColumn(table, 1) }, chart)['series']).toEqual([
    { name: 'Seine', vals: ['560', ''] },
  ]);
  expect(chartOfTable(tableOfChart({}), {})).toEqual({ cats: [], series: [] });
});

test('the signs of a comparison stay with their words', () => {
  const matrix = {
    columns: ['On foot', 'By boat'],
    rows: [
      {
        label: 'a|b',
        cells: [
          { status: 'positive', text: '' },
          { status: '', text: 'c|d' },
        ],
      },
    ],
  };
  const table = tableOfMatrix(matrix);
  expect(matrixOfTable(table)).toEqual(matrix);
  const changed = { ...table, ...addColumn({ ...table, ...deleteColumn(table, 1) }) };
  expect(matrixOfTable(changed)).toEqual({
    columns: ['By boat', ''],
    rows: [
      {
        label: 'a|b',
        cells: [
          { status: '', text: 'c|d' },
          { status: '', text: '' },
        ],
      },
    ],
  });
});
