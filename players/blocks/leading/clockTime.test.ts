import { expect, test } from 'vitest';
import { clockTime } from './clockTime.ts';

test.each([
  [5, '0:05'],
  [65, '1:05'],
  [3725, '1:02:05'],
])('%i seconds are shown as %s', (seconds, shown) => {
  expect(clockTime(seconds)).toBe(shown);
});
