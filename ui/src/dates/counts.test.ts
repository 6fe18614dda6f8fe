import { expect, test } from 'vitest';
import { formatByteSize, formatCount } from './counts.ts';
import { fullDate, shortDate } from './dates.ts';

test('dates are written as in Switzerland, in the zone that is asked for', () => {
  const moment = '2025-03-05T13:07:09Z';
  expect(shortDate(moment)).toBe('05.03.2025');
  expect(fullDate(Date.parse(moment))).toBe('05.03.2025, 14:07');
  expect(fullDate(moment, { seconds: true, timeZone: 'Asia/Tokyo' })).toBe('05.03.2025, 22:07:09');
  expect(fullDate('2025-03-05T23:00:00Z')).toBe('06.03.2025, 00:00');
  expect([shortDate(''), fullDate(Number.NaN)]).toEqual(['', '']);
});

test.each([
  [1000, '1’000'],
  [1_234_567.891, '1’234’567.89'],
  [-0.125, '-0.13'],
])('the count %d reads %s', (count, text) => {
  expect(formatCount(count)).toBe(text);
});

test.each([
  [999, 'en', '999 bytes'],
  [1500, 'en', '1.5 kB'],
  [1500, 'fr', '1,5 ko'],
  [999_940, 'en', '999.9 kB'],
  [999_960, 'en', '1 MB'],
  [5e15, 'en', '5,000 TB'],
  [-1, 'en', ''],
  [Infinity, 'en', ''],
])('%d bytes in %s read %s, unbroken', (bytes, locale, text) => {
  expect(formatByteSize(bytes, locale)).toBe(text.replace(' ', '\u00A0'));
});
