import { newWorkbook, type NewCell } from '@dovrane/engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '@dovrane/engines/sheets/readWorkbook.ts';
import { rangeOf } from '@dovrane/engines/sheets/references.ts';
import { expect, it } from 'vitest';
import { copyCells } from '../grid/copyCells.ts';
import { pastedCells } from './cellClipboard.ts';

/** What a program puts on the clipboard, by its type. */
function clipboard(contents: Record<string, string> = {}) {
  const types = new Map(Object.entries(contents));
  return {
    getData: (type: string) => types.get(type) ?? '',
    setData: (type: string, text: string) => void types.set(type, text),
  };
}
const inRange = (text: string) => rangeOf(text) ?? { top: 1, left: 1, bottom: 1, right: 1 };

function pasted(data: ReturnType<typeof clipboard>, over: string, date1904 = false) {
  const read = (value: string) => ({ value });
  const cells = pastedCells(data, { range: inRange(over), date1904, read });
  return Object.fromEntries(cells.map(({ ref, value }) => [ref, value]));
}

it.each([
  ['one\ttwo\r\nthree\r\n', { C3: 'one', D3: 'two', C4: 'three' }],
  ['"two\nlines, ""quoted"""\tend', { C3: 'two\nlines, "quoted"', D3: 'end' }],
  ['a "word" alone\n\nbelow', { C3: 'a "word" alone', C4: '', C5: 'below' }],
  ['\tsecond', { C3: '', D3: 'second' }],
])('takes %j from another program', (text, cells) => {
  expect(pasted(clipboard({ 'text/plain': text }), 'C3')).toEqual(cells);
});

const rows: NewCell[][] = [
  [{ value: 'What', look: 'heading' }, { value: 'Cost', look: 'heading' }, { value: null }],
  [{ value: 'Train "1"' }, { value: 1200.5, look: 'money' }, { value: '=b2*$B$4+SUM(B2:B3)' }],
  [{ value: '0041' }, { value: 45_000, look: 'date' }, { value: '=A1&"B2"' }],
];
const [sheet] = readWorkbookAndProperties(newWorkbook([{ name: 'Trip', rows }])).sheets;

function copied(range: string, isCut = false) {
  const data = clipboard();
  const how = { isCut, locale: 'en', date1904: false };
  if (sheet) copyCells(data, { sheet, range: inRange(range), ...how });
  return data;
}

it('gives other programs a text and a table, and sheets the formulas and formats of a range', () => {
  const data = copied('A1:C3');
  expect(data.getData('text/plain').split('\n')[1]).toMatch(/^Train "1"\t1,200.50\t/);
  const html = data.getData('text/html');
  expect(html).toContain('font-weight:bold');
  expect(html).toMatch(/<td style="[^"]*text-align:right[^"]*">1,200.50<\/td>/);
  expect(pasted(data, 'B3')).toMatchObject({
    B3: 'What',
    D3: '',
    D4: '=C4*$B$4+SUM(C4:C5)',
    D5: '=B3&"B2"',
  });
  const cells = pastedCells(data, {
    range: inRange('B3'),
    date1904: false,
    read: (value) => ({ value }),
  });
  const at = (ref: string) => cells.find((cell) => cell.ref === ref);
  expect(at('B5')).toMatchObject({ value: '0041', isText: true });
  expect(at('C4')?.numFmt).toBe(sheet?.cells.get('B2')?.numFmt);
  // Another workbook may count its days from another one.
  expect(pasted(data, 'A1', true)).toMatchObject({ B2: '1200.5', B3: '43538' });
});

it('takes along what a cut block says about itself, and nothing else', () => {
  const data = copied('B2:C3', true);
  expect(pasted(data, 'E5')).toMatchObject({ F5: '=E5*$B$4+SUM(E5:E6)', F6: '=A1&"B2"' });
});

it('fills a range with one cell, and puts several where it begins', () => {
  const one = copied('C2');
  expect(one.getData('text/html')).toBe('');
  expect(pasted(one, 'C2:D3')).toEqual({
    C2: '=B2*$B$4+SUM(B2:B3)',
    D2: '=C2*$B$4+SUM(C2:C3)',
    C3: '=B3*$B$4+SUM(B3:B4)',
    D3: '=C3*$B$4+SUM(C3:C4)',
  });
  expect(pasted(copied('A1:B1'), 'D4:F9')).toEqual({ D4: 'What', E4: 'Cost' });
  expect(pasted(clipboard({ 'text/plain': '7' }), 'A1:A2')).toEqual({ A1: '7', A2: '7' });
  // Beyond the last column is no cell.
  expect(pasted(copied('A1:B1'), 'XFD1')).toEqual({ XFD1: 'What' });
});
