import { expect, test } from 'vitest';
import { clamped, stepped } from './stepped.ts';

test.each([
  [0.1, 1, { step: 0.2 }, 0.3],
  [1, -1, { step: 0.25, min: 0.9 }, 0.9],
  [5, 1, { step: 0 }, 6],
  [1.25, 1, { step: 1 }, 2.25],
  [9, 1, { max: 9 }, 9],
])('%d moved by %d with %o is %d', (number, direction, options, result) => {
  expect(stepped(number, direction, options)).toBe(result);
});

test('the lower bound goes first', () => {
  expect(clamped(7, { min: 10, max: 5 })).toBe(10);
});
