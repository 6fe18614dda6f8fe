import { expect, test } from 'vitest';
import { newWorkbook } from '../newWorkbook.ts';
import { evaluateWorkbook } from './evaluate.ts';

const ROWS = [
  ['Tea', 3],
  ['Café', 0.3],
  ['STRASSE', null],
  ['12', 12],
  ['tea', 1234567890123],
  [null, 1234567890124],
];

test.each<[formula: string, result: string]>([
  ['VLOOKUP("TEA",A1:B6,2,FALSE)', '3'],
  ['VLOOKUP("milk",A1:B6,2,0)', '#N/A'],
  ['VLOOKUP("Tea",A1:B6,9,0)', '#REF!'],
  ['VLOOKUP("strasse",A1:B6,2,0)', '0'],
  ['VLOOKUP(0.1+0.2,B1:B6,1,0)', '0.3'],
  ['VLOOKUP("t*",A1:B6,2,0)', '3'],
  ['HLOOKUP("tea",A1:B6,2,0)', 'Café'],
  ['MATCH(A5,A1:A6,0)', '1'],
  ['MATCH("12",A1:A6,0)', '4'],
  ['MATCH(12,A1:A6,0)', '#N/A'],
  // They have twelve digits in common.
  ['MATCH(1234567890124,B1:B6,0)', '6'],
  ['INDEX(B1:B6,MATCH("café",A1:A6,0))', '0.3'],
  ['XLOOKUP("straße",A1:A6,B1:B6,"none")', '0'],
  ['XLOOKUP("x",A1:A6,B1:B6,"none")', 'none'],
  ['XLOOKUP("tea",A1:A6,B1:B6,,0,-1)', '1234567890123'],
  ['SUM(XLOOKUP("tea",A1:A6,A1:B6))', '3'],
])('%s gives %s', async (formula, result) => {
  const rows = [...ROWS, [null, null, `=${formula}`]];
  const sheet = { name: 'A', rows: rows.map((row) => row.map((value) => ({ value }))) };
  const [evaluated] = await evaluateWorkbook(newWorkbook([sheet]));
  expect(evaluated?.values.get('C7')).toBe(result);
});
