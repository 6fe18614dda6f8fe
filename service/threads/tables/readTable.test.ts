import { expect, it } from 'vitest';
import { decodeText } from '#lib/core/files/decodeText.ts';
import { cleanTable } from './cleanTable.ts';
import { seriesOf } from './chartSeries.ts';
import { readDate } from './dates.ts';
import { readNumber, sumOf } from './numbers.ts';
import { readTable } from './readTable.ts';

const { signal } = new AbortController();

async function tableOf(content: string | Uint8Array) {
  const decoded = decodeText(typeof content === 'string' ? Buffer.from(content) : content);
  const table = decoded && (await readTable(decoded, signal));
  if (!table) throw new Error('There is no table');
  return table;
}

it.each([
  ["1'234.50", 1234.5, undefined],
  ['1.234,50', undefined, 1234.5],
  ['1,234.50', 1234.5, undefined],
  ['1 234,50', undefined, 1234.5],
  ['CHF 1’234.–', 1234, undefined],
  ['12,5 %', undefined, 12.5],
  ['(5.00)', -5, undefined],
  ['-CHF 5', -5, -5],
  ['1.234', 1.234, 1234],
  ['007', undefined, undefined],
  ['079 123 45 67', undefined, undefined],
  ['1.3.2026', undefined, undefined],
  ['A4', undefined, undefined],
])('reads the number %s', (text, withPoint, withComma) => {
  expect(readNumber(text, '.')?.value).toBe(withPoint);
  expect(readNumber(text, ',')?.value).toBe(withComma);
});

it.each([
  ['3.4.2026', '2026-04-03'],
  ['03.04.26 9:05', '2026-04-03 09:05'],
  ['3/4/2026', '2026-04-03'],
  ['2026-04-03T10:00:00Z', '2026-04-03 10:00:00'],
  ['1er juin 2026', '2026-06-01'],
  ['3. März 2026', '2026-03-03'],
  ['March 3, 2026', '2026-03-03'],
  ['31.2.2026', undefined],
])('reads the date %s', (text, date) => {
  expect(readDate(text, 'day')).toBe(date);
});

it('reads the separator, titles below other lines, quotes, gaps, doubles and totals', async () => {
  const table = await tableOf(
    'Export of May\n\nName;Note;"Sum, all"\nAda;"a;b\nc";0.1\nBo;n/a;0.2\nBo;n/a;0.2\n\nTotal;;0.5\n',
  );
  const { separator, rows, totals, doubles, columns } = table;
  expect({ separator, rows, totals, doubles }).toEqual({
    separator: ';',
    rows: 3,
    totals: 1,
    doubles: [6],
  });
  expect(columns.map(({ title, gaps }) => [title, gaps])).toEqual([
    ['Name', 0],
    ['Note', 2],
    ['Sum, all', 0],
  ]);
  const { holds } = columns[2] ?? {};
  expect(holds?.kind === 'numbers' && sumOf(holds.tally)).toBe(0.5);
});

/** What is read of a column of amounts. */
it.each([
  ['a,b\nx,"1,234"\ny,"5.50"', 1239.5, false],
  ['a;b\nx;1.234\ny;2,50', 1236.5, false],
  ['a;b\nx;1.234\ny;5.678', 6912, true],
  ['a;b;c\nx;1.234;0.5\ny;5.678;1.5', 6.912, false],
])('tells decimals from thousands: %j', async (text, sum, unsure) => {
  const { columns } = await tableOf(text);
  const { holds } = columns[1] ?? {};
  expect(holds?.kind === 'numbers' && [sumOf(holds.tally), holds.unsure]).toEqual([sum, unsure]);
});

it.each([
  ['Year', '2024\n2025\n2026'],
  ['Kundennummer', '100\n300\n200'],
  ['x', '1\n2\n3'],
  ['Price', 'CHF 5\nEUR 6\nCHF 7'],
])('adds up no column %s', async (title, cells) => {
  const { columns } = await tableOf(`${title};b\n${cells.replaceAll('\n', ';x\n')};x`);
  expect(columns[0]?.holds).toMatchObject({ kind: 'numbers', adds: false });
});

it('reads what spreadsheets write in other encodings, and keeps the copy readable for them', async () => {
  const cells = 'Prénom;Prix\nZoé;1.234,50 €\nJo;2,00 €\n';
  const table = await tableOf(Buffer.from(cells.replaceAll('€', 'EUR'), 'latin1'));
  const { text } = await cleanTable(table, signal);
  expect(text).toBe('\ufeffPrénom;Prix (EUR)\r\nZoé;1234,50\r\nJo;2,00\r\n');
  const wide = await tableOf(Buffer.from(`\ufeff${cells}`, 'utf16le'));
  expect(wide.columns[0]?.title).toBe('Prénom');
});

it('leaves in the copy what could be meant in two ways', async () => {
  const table = await tableOf('Day;Sum\n3/4/2026;1.234\n5/6/2026;5.678\n');
  expect((await cleanTable(table, signal)).text).toContain('3/4/2026;1.234\r\n');
});

it('adds up by month, with a place for months in which nothing happened', async () => {
  const table = await tableOf(
    'When;What;Much\n3.1.2026;a;1.10\n4.1.2026;b;2.20\n5.3.2026;a;4\n;a;9\n',
  );
  expect(await seriesOf(table, {}, signal)).toMatchObject({
    grouping: 'month',
    missing: 1,
    bars: [
      { name: '2026-01', value: 3.3 },
      { name: '2026-02', value: 0 },
      { name: '2026-03', value: 4 },
    ],
  });
  expect(await seriesOf(table, { by: 'what' }, signal)).toMatchObject({
    bars: [
      { name: 'a', value: 14.1 },
      { name: 'b', value: 2.2 },
    ],
  });
});
