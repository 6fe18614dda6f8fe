import { expect, test } from 'vitest';
import { headingAbove, occurrenceOf, passageAround } from './passages.ts';

const text = '# Garden\n\n- Beans \n- Peas\n## Water\n- Beans';

test.each([
  ['a caret in a line', text.indexOf('eans'), 0, '- Beans'],
  ['a caret in an empty line', 9, 0, ''],
  ['a selection', text.indexOf(' Peas'), 5, 'Peas'],
  ['a caret at the end', text.length, 0, '- Beans'],
])('%s means its words', (_, at, length, words) => {
  const { from, to } = passageAround(text, at, at + length);
  expect(text.slice(from, to)).toBe(words);
});

test('a place is known by its heading, and by how often its words stand before it', () => {
  const last = text.lastIndexOf('- Beans');
  expect(headingAbove(text, last)).toBe('Water');
  expect(headingAbove(text, text.indexOf('Peas'))).toBe('Garden');
  expect(headingAbove(text, 3)).toBeUndefined();
  expect(occurrenceOf('- Beans', text, last)).toBe(1);
});
