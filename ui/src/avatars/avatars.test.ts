/*
 * Checks the pure helpers behind the avatars: which colours pass the filter, which hue a source
 * gets, and how people are split between row and menu.
 */
import { expect, test } from 'vitest';
import { personColour } from './personColour.ts';
import { sourceHue } from './sourceHue.ts';
import { splitPresence } from './splitPresence.ts';

test.each([
  ['#3366ff', true],
  ['rgb(10, 20, 30)', true],
  ['oklch(0.7 0.1 120 / 50%)', true],
  ['red; background: url(x)', false],
  ['url("x")', false],
  ['', false],
])('the colour %j is let through: %s', (colour, safe) => {
  // A refused colour must come back as undefined, not in a repaired form.
  expect(personColour(colour)).toBe(safe ? colour : undefined);
});

test.each([
  ['dovrane', 'ardoise'],
  ['onedrive', 'bleu'],
  ['web', 'bleu'],
  ['', 'vert'],
])('the source "%s" is always %s', (source, hue) => {
  expect(sourceHue(source)).toBe(hue);
});

test.each([
  [0, 1],
  [0.5, 1],
  [2.9, 2],
  [9, 3],
])('of three people, %d places show %i', (max, shown) => {
  const split = splitPresence(['a', 'b', 'c'], max);
  expect([split.shown.length, split.rest.length]).toEqual([shown, 3 - shown]);
});
