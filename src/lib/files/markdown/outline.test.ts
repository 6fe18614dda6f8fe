import { expect, test } from 'vitest';
import { currentHeading } from './outline.ts';

test.each([
  ['at the top, the first one', 0, 0],
  ['under a heading, also when the next one is near', 300, 1],
  ['at the end, the last one', 1500, 3],
])('somebody reads %s', (_, offset, index) => {
  expect(currentHeading([10, 400, 900, 1900], { offset, visible: 500, whole: 2000 })).toBe(index);
});
