import { newWorkbook, type NewCell } from '@dovrane/engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '@dovrane/engines/sheets/readWorkbook.ts';
import type { WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import { expect, test } from 'vitest';
import { cellDisplayText } from '@dovrane/engines/sheets/cellDisplayText.ts';
import { CellPointing } from './cellPointing.ts';
import { cornersOf, rangeBetween, rangeName, type Unit } from './chosenRange.ts';
import { buildGridModel, type Measurer } from './gridModel.ts';
import { placeIn } from './gridPlaces.ts';
import { visibleGridItems } from './visibleItems.ts';

const cell = (value: string, numFmt = 'General', type = 'n'): WorkbookCell => ({
  type,
  value,
  numFmt,
});

test.each<[WorkbookCell, string, string]>([
  [cell('12.5', '0.00'), '12,50', '12.50'],
  [cell('1234567.891', '#,##0.00'), '1\u202f234\u202f567,89', '1,234,567.89'],
  [cell('0.125', '0%'), '13 %', '13%'],
  [cell('1.5', '[h]:mm'), '36:00', '36:00'],
  [cell('12.5', '0.00E+00'), '12.5', '12.5'],
  [cell('0.30000000000000004'), '0.30000000000000004', '0.3'],
  [cell('0', '', 'b'), 'FAUX', 'FALSE'],
  [cell('45000', 'dd/mm/yyyy'), '15/03/2023', '15/03/2023'],
  [cell('45000.75', 'dd/mm/yyyy hh:mm'), '15/03/2023 18:00', '15/03/2023 18:00'],
  [cell('0.5', 'h "Uhr" mm'), '12:00', '12:00'],
  [cell('#DIV/0!', 'General', 'e'), '#DIV/0!', '#DIV/0!'],
])('%o is read in the language of the page', (given, french, english) => {
  expect(cellDisplayText(given)).toBe(french);
  expect(cellDisplayText(given, { locale: 'en' })).toBe(english);
});

const measurer: Measurer = {
  text: ({ value = '' }) => value,
  width: (text) => text.length * 10,
  padding: 0,
  isNumber: ({ type }) => type === 'n',
};

function itemsOf(
  rows: (string | number | null)[][],
  view = { top: 0, left: 0, width: 300, height: 100 },
) {
  const cells = rows.map((row) => row.map((value): NewCell => ({ value })));
  const [sheet] = readWorkbookAndProperties(newWorkbook([{ name: 'A', rows: cells }])).sheets;
  const model = sheet && buildGridModel(sheet, measurer);
  return model ? visibleGridItems(model, view, 0, measurer).cells : [];
}

test('a long text runs over empty cells and stops at the next one, and a long number is told as such', () => {
  const long = 'A text of thirty letters or so';
  const [text, next] = itemsOf([[long, null, null, 'x']]);
  expect(text?.width).toBe(64 * 3);
  expect(next?.text).toBe('x');
  expect(itemsOf([[1234567890, null]])[0]?.text).toBe('######');
  expect(itemsOf([[100 / 3, null]])[0]?.text).toBe('33.333');
  // Seen from the right, where its own column is out of sight.
  const [seen] = itemsOf([[long, null, null, null, 'x']], {
    top: 0,
    left: 100,
    width: 100,
    height: 20,
  });
  expect(seen?.text).toBe(long);
});

test('puts the cell that somebody points at into a formula that waits for one', () => {
  const pointing = new CellPointing();
  expect(pointing.point('=SUM(', 'B2')).toBe('=SUM(B2');
  expect(pointing.point('=SUM(B2', 'B3')).toBe('=SUM(B3');
  expect(pointing.point('=SUM(B3:', 'B9')).toBe('=SUM(B3:B9');
  for (const text of [null, '', 'May -', '=B2', '=SUM(B3:B9)']) {
    expect(pointing.point(text, 'C1')).toBeUndefined();
  }
});

test('merged cells are chosen as a whole, and whole columns reach as far as the sheet', () => {
  const [sheet] = readWorkbookAndProperties(newWorkbook([{ name: 'A', rows: [] }])).sheets;
  const merges = [{ top: 2, left: 2, bottom: 3, right: 4 }];
  const model =
    sheet &&
    buildGridModel({ ...sheet, layout: { ...sheet.layout, merges } }, null, {
      rows: 9,
      columns: 9,
    });
  const named = (from: string, to: string, unit: Unit = 'cells') =>
    rangeName(rangeBetween(model ?? null, cornersOf(unit, placeIn(from), placeIn(to))));
  expect(named('C1', 'C2')).toBe('B1:D3');
  expect(named('D3', 'B2')).toBe('B2');
  expect(named('C5', 'B5', 'columns')).toBe('B1:C1048576');
});
