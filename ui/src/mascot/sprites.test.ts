/*
 * Checks the shape of the sprite data and how a row of it splits into runs: dots give none, and
 * `o` marks a `link` run.
 */
import { expect, test } from 'vitest';
import { runsOf, SPRITES } from './sprites.ts';

test('pixels of one colour that lie side by side are one run', () => {
  expect(runsOf(['##oo#.......'])).toEqual([
    { x: 0, y: 0, width: 2, link: false },
    { x: 2, y: 0, width: 2, link: true },
    { x: 4, y: 0, width: 1, link: false },
  ]);
});

test.each(Object.entries(SPRITES))('%s fills a grid of 12 by 12', (_, rows) => {
  expect(rows.map((row) => row.length)).toEqual(Array.from({ length: 12 }, () => 12));
  expect(rows.join('')).toMatch(/^[#o.]+$/);
});
