import { expect, it } from 'vitest';
import { copyCell, pastedCells } from './cellClipboard.ts';

/** What a program puts on the clipboard, by its type. */
function clipboard(contents: Record<string, string> = {}) {
  const types = new Map(Object.entries(contents));
  return {
    getData: (type: string) => types.get(type) ?? '',
    setData: (type: string, text: string) => void types.set(type, text),
  };
}
const asTyped = (value: string) => ({ value });

it.each([
  ['one\ttwo\r\nthree\r\n', { C3: 'one', D3: 'two', C4: 'three' }],
  ['"two\nlines, ""quoted"""\tend', { C3: 'two\nlines, "quoted"', D3: 'end' }],
  ['a "word" alone\n\nbelow', { C3: 'a "word" alone', C4: '', C5: 'below' }],
  ['\tsecond', { C3: '', D3: 'second' }],
])('takes %j from another program', (text, cells) => {
  const pasted = pastedCells(clipboard({ 'text/plain': text }), 'C3', asTyped);
  expect(Object.fromEntries(pasted.map(({ ref, value }) => [ref, value]))).toEqual(cells);
});

it('moves a formula with its copy, leaves digits a text, and takes the number format along', () => {
  const data = clipboard();
  const look = { numFmt: '0%' };
  const formula = { ref: 'B4', cell: { type: 'n', formula: 'SUM(B2:B$3)', ...look }, shown: '5 %' };
  copyCell(data, formula);
  expect(data.getData('text/plain')).toBe('5 %');
  expect(pastedCells(data, 'C5', asTyped)).toEqual([{ ref: 'C5', value: '=SUM(C3:C$3)', ...look }]);
  // What was cut is the same formula at another place.
  copyCell(data, { ...formula, isCut: true });
  expect(pastedCells(data, 'C5', asTyped)).toEqual([{ ref: 'C5', value: '=SUM(B2:B$3)', ...look }]);
  copyCell(data, { ref: 'B4', cell: { type: 's', value: '0041', ...look }, shown: '0041' });
  expect(pastedCells(data, 'C5', asTyped)).toEqual([
    { ref: 'C5', value: '0041', isText: true, ...look },
  ]);
});
