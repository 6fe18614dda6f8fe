import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { OfficePackage } from '../office/officePackage.ts';
import { readComments } from './comments/readComments.ts';
import { writeComments } from './comments/writeComments.ts';
import { applyEdits } from './editing/applyEdits.ts';
import type { CellValue } from './editing/edits.ts';
import { rebaseSheetEdits } from './editing/rebaseEdits.ts';
import { overlaySheetEdits, storedFormula, writtenEdit } from './editing/typedEdits.ts';
import { withTableName } from './formulas/readyFormula.ts';
import { newWorkbook, type NewCell } from './newWorkbook.ts';
import { readWorkbookAndProperties } from './readWorkbook.ts';
import { shiftFormula } from './shiftFormula.ts';

const rows = (...values: (string | number | null)[][]): NewCell[][] =>
  values.map((row) => row.map((value) => ({ value })));
const BUDGET = newWorkbook([
  {
    name: 'Trip',
    rows: rows(['What', 'Cost'], ['Train', 120], ['Food', 45.5], ['All', '=SUM(B2:B3)']),
  },
  { name: 'Trip', rows: rows(['=Trip!B4']) },
]);

const cellsOf = (bytes: Uint8Array, sheet = 0) =>
  Object.fromEntries(
    [...(readWorkbookAndProperties(bytes).sheets[sheet]?.cells ?? [])].map(([ref, cell]) => [
      ref,
      cell.formula === undefined ? cell.value : `=${cell.formula}`,
    ]),
  );
const edit = (bytes: Uint8Array, cells: Record<string, CellValue>, opened?: Uint8Array) =>
  applyEdits(
    bytes,
    Object.entries(cells).map(([ref, value]) => ({ sheet: 0, ref, value })),
    opened,
  );

test('cells are changed, added, cleared and given back, and nothing else moves', () => {
  const changed = edit(BUDGET, {
    B2: { kind: 'number', text: '130' },
    D9: { kind: 'text', text: ' <Grüezi> _x0041_ 😀\r\n' },
    A3: { kind: 'empty' },
    B4: { kind: 'result', result: { type: 'n', value: 175.5 } },
  });
  expect(cellsOf(changed)).toEqual({
    ...cellsOf(BUDGET),
    B2: '130',
    A3: undefined,
    D9: ' <Grüezi> _x0041_ 😀\r\n',
  });
  expect(readWorkbookAndProperties(changed).sheets[0]?.cells.get('B4')?.value).toBe('175.5');
  const opened = { kind: 'opened' } as const;
  const back = edit(changed, { B2: opened, A3: opened, D9: opened, B4: opened }, BUDGET);
  expect(cellsOf(back)).toEqual(cellsOf(BUDGET));
  expect(cellsOf(back, 1)).toEqual({ A1: '=Trip!B4' });
});

test('a cell takes on another number format, its column more room, and both look as before beside', () => {
  const look = 'moneyTotal';
  const widths = [20, 9, 9];
  const book = newWorkbook([{ name: 'A', rows: [[{ value: 1, look }, { value: 2 }]], widths }]);
  const value = { kind: 'number', text: '0.5' } as const;
  const formatted = applyEdits(book, [
    { sheet: 0, ref: 'A1', value, numFmt: '"CHF "#,##0' },
    { sheet: 0, ref: 'B1', value, numFmt: '0%', letters: 12 },
    { sheet: 0, ref: 'E7', value, numFmt: '"CHF "#,##0', letters: 8 },
  ]);
  const [before, after] = [book, formatted].map(
    (bytes) => readWorkbookAndProperties(bytes).sheets[0],
  );
  const cells = ['A1', 'B1', 'E7'].map((ref) => after?.cells.get(ref));
  expect(cells.map((cell) => cell?.numFmt)).toEqual(['"CHF "#,##0', '0%', '"CHF "#,##0']);
  expect(cells.map((cell) => cell?.look)).toEqual([
    { isBold: true, lines: { top: { width: 1, colour: '8a877e' } } },
    undefined,
    undefined,
  ]);
  const widthsOf = (sheet: typeof before) =>
    sheet?.layout.columns.map(({ first, last, width }) => [first, last, width]);
  const [first, , third] = widthsOf(before) ?? [];
  expect(widthsOf(after)).toEqual([first, [2, 2, 84], third, [5, 5, 56]]);

  // Given back, it has no more styles than before.
  const back = applyEdits(formatted, [
    { sheet: 0, ref: 'E7', value: { kind: 'empty' }, numFmt: 'General' },
  ]);
  expect(cellsOf(back)).toEqual({ A1: '0.5', B1: '0.5' });
});

/** Files as other programs write them. */
const sample = (name: string) =>
  new Uint8Array(readFileSync(new URL(`../office/samples/${name}`, import.meta.url)));

test('whoever takes the cell of a shared formula leaves the others theirs', () => {
  const file = new OfficePackage(BUDGET);
  const part = 'xl/worksheets/sheet1.xml';
  const source = new TextDecoder().decode(file.bytes(part));
  const shared = [
    '<f t="shared" ref="C2:C4" si="0">B2*2</f>',
    ...Array(2).fill('<f t="shared" si="0"/>'),
  ];
  let text = source;
  for (const [at, formula] of shared.entries()) {
    text = text.replace(
      new RegExp(`(<row r="${at + 2}">.*?)</row>`),
      (_, row: string) => `${row}<c r="C${at + 2}">${formula}</c></row>`,
    );
  }
  file.put(part, new TextEncoder().encode(text));
  const before = file.save();
  expect(cellsOf(before)).toMatchObject({ C2: '=B2*2', C3: '=B3*2', C4: '=B4*2' });
  const after = edit(before, { C2: { kind: 'number', text: '1' } });
  expect(cellsOf(after)).toMatchObject({ C2: '1', C3: '=B3*2', C4: '=B4*2' });
});

test('notes of a file are read, and others take their place without harming what else is drawn', () => {
  const notes = [{ sheet: 'Trip', ref: 'B2', author: 'Ada', text: 'Why?\nIt is <dear>' }];
  const once = writeComments(BUDGET, notes);
  const twice = writeComments(once, notes);
  expect(readComments(twice)).toEqual([{ ...notes[0], resolved: false }]);
  expect(
    new OfficePackage(twice).names.filter((name) => /comments|drawing/i.test(name)),
  ).toHaveLength(2);
  expect(cellsOf(twice)).toEqual(cellsOf(BUDGET));
  expect(readWorkbookAndProperties(sample('SimpleStrict.xlsx')).sheets.length).toBeGreaterThan(0);
});

test('what two people typed meets cell by cell; results of formulas are nobody’s words', () => {
  const base = readWorkbookAndProperties(BUDGET);
  const newer = readWorkbookAndProperties(
    edit(BUDGET, {
      B2: { kind: 'number', text: '99' },
      B3: { kind: 'number', text: '50' },
      B4: { kind: 'result', result: { type: 'n', value: 149 } },
    }),
  );
  const mine = (ref: string, value: string, sheet = 0) => ({ sheet, ref, value });
  const edits = [
    mine('B2', '1'),
    mine('B2', '110'),
    mine('B3', '50'),
    mine('B4', '=B2'),
    mine('A1', 'x', 7),
  ];
  const { clean, conflicts } = rebaseSheetEdits(base, newer, edits);
  expect(clean.map(({ ref }) => ref)).toEqual(['B3', 'B4']);
  expect(conflicts).toMatchObject([
    { ref: 'B2', reason: 'cell', mine: '110', theirs: { value: '99' } },
    { ref: 'A1', reason: 'sheet' },
  ]);
  const shown = overlaySheetEdits(newer, clean).sheets[0]?.cells;
  expect([
    shown?.get('B4')?.formula,
    shown?.size,
    newer.sheets[0]?.cells.get('B4')?.formula,
  ]).toEqual(['B2', 8, 'SUM(B2:B3)']);
});

test.each([
  ['A1+$B$2+\'Sheet 1\'!C3&"D4"', 'B2+$B$2+\'Sheet 1\'!D4&"D4"'],
  ['SUM1(A1)+SUM(A:C,$2:3)', 'SUM1(B2)+SUM(B:D,$2:4)'],
  ['XFD1+A1048576+rate_A1', 'A2+B1+rate_A1'],
  ['SUM(Sales[Q1])+Sales[[#This Row],[Q2]]+Q3', 'SUM(Sales[Q1])+Sales[[#This Row],[Q2]]+R4'],
])('a shared formula moves on: %s', (formula, moved) => {
  expect(shiftFormula(formula, 1, 1)).toBe(moved);
});

test('what is typed becomes what files hold', () => {
  const typed = (value: string, isText = false) =>
    writtenEdit({ sheet: 0, ref: 'A1', value, isText }).value;
  expect([typed(' 42.50 '), typed('0041', true), typed('true'), typed('='), typed('')]).toEqual([
    { kind: 'number', text: '42.5' },
    { kind: 'text', text: '0041' },
    { kind: 'bool', value: true },
    { kind: 'text', text: '=' },
    { kind: 'empty' },
  ]);
  expect(storedFormula('TEXTJOIN("SORT(",1,sort(A1:A3))')).toBe(
    '_xlfn.TEXTJOIN("SORT(",1,_xlfn._xlws.SORT(A1:A3))',
  );
});

/** A workbook with other words in the source of a sheet. */
function withSheet(bytes: Uint8Array, sheet: number, change: (source: string) => string) {
  const file = new OfficePackage(bytes);
  const part = `xl/worksheets/sheet${sheet + 1}.xml`;
  file.put(part, new TextEncoder().encode(change(new TextDecoder().decode(file.bytes(part)))));
  return file.save();
}

test.each(['<sheetData/>', '<sheetData />', '<sheetData></sheetData>'])(
  'an empty sheet that is written as %s takes cells, and so does the full one beside it',
  (empty) => {
    const book = withSheet(BUDGET, 1, (source) =>
      source.replace(/<sheetData>.*<\/sheetData>/, empty),
    );
    expect(cellsOf(book, 1)).toEqual({});
    const text = { kind: 'text', text: 'x' } as const;
    const now = applyEdits(book, [
      { sheet: 1, ref: 'C3', value: text },
      { sheet: 0, ref: 'A1', value: text },
    ]);
    expect(cellsOf(now, 1)).toEqual({ C3: 'x' });
    expect(cellsOf(now)).toEqual({ ...cellsOf(BUDGET), A1: 'x' });
  },
);

test('a workbook of a program that does not calculate is calculated on opening, and once', () => {
  const isOutdated = (bytes: Uint8Array) => readWorkbookAndProperties(bytes).isOutdated;
  const result = { kind: 'result', result: { type: 'n', value: 165.5 } } as const;
  const calculated = edit(BUDGET, { B4: result });
  const changed = edit(calculated, { B2: { kind: 'number', text: '1' } });
  expect([BUDGET, calculated, changed].map(isOutdated)).toEqual([true, false, true]);
});

test.each([
  ['SUM([Sum],Other[Sum])', 'SUM(Trip[Sum],Other[Sum])'],
  ['[@Sum]&"[x]"', 'Trip[[#This Row],[Sum]]&"[x]"'],
  ["[1]May!A1+'[2]June'!B2", "[1]May!A1+'[2]June'!B2"],
])('within its table, %s means %s', (formula, named) => {
  expect(withTableName(formula, 'Trip')).toBe(named);
});
