import { expect, test } from 'vitest';
import { fileMetaLine, formatBytes, formatNumber } from './numberTexts.ts';

test.each([
  ['yesterday', 1500, 'yesterday · 1.5\u00A0kB'],
  ['yesterday', 0, 'yesterday'],
  ['', 1500, '1.5\u00A0kB'],
  ['', null, ''],
])('a file of "%s" and %s bytes', (modified, bytes, line) => {
  expect(fileMetaLine(modified, bytes, 'en')).toBe(line);
});

test.each([
  ['en', '12,345.6', '1.5\u00A0kB'],
  ['de', '12’345.6', '1.5\u00A0kB'],
  ['pt', '12\u00A0345,6', '1,5\u00A0kB'],
])('numbers in %s are written as its texts are, region and all', (locale, number, size) => {
  expect([formatNumber(12_345.6, locale), formatBytes(1500, locale)]).toEqual([number, size]);
});
