import { inputToCell } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import { expect, it } from 'vitest';
import { cellDisplayText } from '@dovrane/engines/sheets/cellDisplayText.ts';
import { editText } from '../grid/editText.ts';
import { formulaFormat } from './formulaFormat.ts';
import { readFormula } from './readFormula.ts';
import { readTyped } from './readTyped.ts';

/** What a file holds of typed words, what the cell shows, and what somebody gets who writes in it again. */
function typed(words: string, locale: string, numFmt = 'General') {
  const options = { locale, date1904: false };
  const read = readTyped(words, numFmt, options);
  const cell = inputToCell(read, { type: 'n', numFmt });
  if (!cell) throw new Error('an empty cell');
  const again = editText(cell, options);
  expect(readTyped(again, cell.numFmt, options).value, 'written again').toBe(read.value);
  return [read.value, cellDisplayText(cell, options).replaceAll(/\s/g, ' ')];
}

it.each<[words: string, locale: string, value: string, shown: string]>([
  ['15%', 'en', '0.15', '15%'],
  ['12,5 %', 'de', '0.125', '12,5 %'],
  ['1.234,5', 'de', '1234.5', '1.234,5'],
  ['1.200', 'de', '1200', '1.200'],
  ['1.200', 'fr', '1.2', '1,2'],
  ['12.50', 'de', '12.5', '12,5'],
  ["1'200.50", 'de', '1200.5', '1.200,50'],
  ['1 200', 'fr', '1200', '1 200'],
  ['CHF 1200.50', 'en', '1200.5', 'CHF 1,200.50'],
  ['-20 €', 'fr', '-20', '-20 €'],
  ['31.1.2027', 'de', '46418', '31.01.2027'],
  ['31.1.2027', 'en', '46418', '31/01/2027'],
  ['5/3/2023', 'en', '44990', '05/03/2023'],
  ['25/12/23', 'en', '45285', '25/12/2023'],
  ['2027-01-31 8:30', 'fr', '46418.354166666664', '31/01/2027 08:30'],
  ['12.5.98', 'it', '35927', '12/05/1998'],
  ['8:30', 'de', '0.3541666666666667', '08:30'],
  ['8:30 pm', 'en', '0.8541666666666666', '20:30'],
  ['38h15', 'fr', '1.59375', '38:15'],
])('%j in %s is a number, and stands there as it was written', (words, locale, value, shown) => {
  expect(typed(words, locale)).toEqual([value, shown]);
});

it.each<[typed: string, locale: string, written: string]>([
  ['=SUMME(A1:A3;B2', 'de', '=SUM(A1:A3,B2)'],
  ['=RUNDEN(A1*1,5;2)', 'de', '=ROUND(A1*1.5,2)'],
  ['=SI(A1>2;"a;b";VRAI)', 'fr', '=IF(A1>2,"a;b",TRUE)'],
  ['=A1*1,5', 'fr', '=A1*1.5'],
  ['=media(A1:A2', 'pt', '=AVERAGE(A1:A2)'],
  ['=AÑO(HOY())', 'es', '=YEAR(TODAY())'],
  ['=CERCA.VERT(A1;Prezzi!$A:$C;3;FALSO)', 'it', '=VLOOKUP(A1,Prezzi!$A:$C,3,FALSE)'],
  ["=sum(b2:b3)+'My trip'!C4%", 'en', "=sum(b2:b3)+'My trip'!C4%"],
  [
    '=IF([@Paid]="",Trip[[#This Row],[Sum]],{1;2})',
    'en',
    '=IF([@Paid]="",Trip[[#This Row],[Sum]],{1;2})',
  ],
  ['=LAMBDA(x,x+1)(-A1#)', 'en', '=LAMBDA(x,x+1)(-A1#)'],
])('%j in %s goes into the file as %s', (typed, locale, written) => {
  expect(readFormula(typed, locale)).toEqual({ formula: written });
});

it.each([
  ['=SUM(A1:A3))', ')'],
  ['=A1+', 'A1+'],
  ['=IF(A1)', ')'],
  ['=2 apples', 'apples'],
  ['="open', '"open'],
  ['=A1,B1', ',B1'],
])('%j is no formula, and pasted it stays a text', (typed, slip) => {
  expect(readFormula(typed, 'en')).toEqual({ slip });
  const read = readTyped(typed, 'General', { locale: 'en', date1904: false });
  expect(read).toEqual({ value: typed, isText: true });
});

it.each([
  ['0041', 'en'],
  ['21000000000313947', 'de'],
  ['079 123 45 67', 'fr'],
  ['+41 123 456', 'en'],
  ['1.2.3', 'de'],
  ['31.2.2027', 'de'],
  ['1/31/2027', 'en'],
  ['3:1', 'en'],
  ['12 Äpfel', 'de'],
])('%j stays a text', (words, locale) => {
  expect(typed(words, locale)).toEqual([words, words]);
});

it.each([
  ['20', '0%', '20 %'],
  ['0,2', '0%', '20 %'],
  ['7,5 %', '0%', '8 %'],
  ['1.200', '0.00', '1200,00'],
  ['CHF 20', '#,##0.00', 'CHF 20'],
  ['20', '"CHF "0.00', 'CHF 20,00'],
  ['8:30', '[h]:mm', '8:30'],
  ['15%', 'dd/mm/yyyy', '15 %'],
])('%j goes into a cell with the format %s', (words, numFmt, shown) => {
  expect(typed(words, 'de', numFmt)[1]).toBe(shown);
});

it.each([
  ['=sum(B2:B9)', '"CHF "0.00'],
  ['=B2*A1', '"CHF "0.00'],
  ['=B2*C2', '"CHF "0.00'],
  ['=B2/B3', undefined],
  ['=D3-D2', '[h]:mm'],
  ['=E3-E2', undefined],
  ['=E2+14', 'dd/mm/yyyy'],
  ['=COUNT(B2:B9)', undefined],
  ['=D2*24*B2', '"CHF "0.00'],
  ['=D2*24', undefined],
  ['=A1+A2', undefined],
  ['=today()+14', 'dd/mm/yyyy'],
  ['=EOMONTH(DATE(A1,2,1),0)', 'dd/mm/yyyy'],
  ['=NOW()', 'dd/mm/yyyy h:mm'],
  ['=TODAY()-E2', undefined],
  ['=YEAR(TODAY())', undefined],
])('what %s gives is shown as %s', (formula, format) => {
  const formats = { A: 'General', B: '"CHF "0.00', C: '0%', D: 'h:mm', E: 'dd/mm/yyyy' };
  const formatAt = (ref: string) =>
    Object.entries(formats).find(([column]) => ref.startsWith(column))?.[1] ?? '';
  expect(formulaFormat(formula, formatAt)).toBe(format);
});
