/*
 * Tries on small tables how dictated text joins a draft, and how late words find their gaps.
 */
import { expect, it } from 'vitest';
import { appendDictation, fillGaps } from './appendDictation.ts';

it.each([
  ['', 'said', 'said'],
  ['typed', 'said', 'typed said'],
  ['typed\n', 'said', 'typed\nsaid'],
  ['typed', '', 'typed'],
])('puts behind %j what was said', (typed, said, text) => {
  expect(appendDictation(typed, said)).toBe(text);
});

// One text for two gaps starts at 1 - 2 = -1, so the first gap stays.
it.each([
  ['a […] b […] c', ['1', '2'], 'a 1 b 2 c'],
  ['“quoted […]” a […] b', ['1'], '“quoted […]” a 1 b'],
  ['a […] b', ['1', '2'], 'a 1 b 2'],
  ['', ['sent already'], 'sent already'],
])('fills the gaps of %j', (text, late, filled) => {
  expect(fillGaps(text, late)).toBe(filled);
});
