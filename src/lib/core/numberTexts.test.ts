import { expect, test } from 'vitest';
import { fileMetaLine } from './numberTexts.ts';

test.each([
  ['yesterday', 1500, 'yesterday · 1.5\u00A0kB'],
  ['yesterday', 0, 'yesterday'],
  ['', 1500, '1.5\u00A0kB'],
  ['', null, ''],
])('a file of "%s" and %s bytes', (modified, bytes, line) => {
  expect(fileMetaLine(modified, bytes, 'en')).toBe(line);
});
