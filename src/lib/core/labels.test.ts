import { expect, test } from 'vitest';
import { labelOrNull } from './labels.ts';

test.each([
  ['Room 12', 'Room 12'],
  ['Zürich2', 'Zürich2'],
  ['Dovrane', 'Dovrane'],
  ['art_1f', null],
  ['v1.2', null],
  ['', null],
])('the name "%s" is shown as %s', (text, label) => {
  expect(labelOrNull(text)).toBe(label);
});
