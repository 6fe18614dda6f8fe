import { expect, it } from 'vitest';
import { jobElapsed } from './jobTexts.ts';

it.each([
  ['59s', 59_900],
  ['1m 0s', 60_000],
  ['60m 0s', 3_600_000],
  ['0s', -5],
])('says %s after %i ms', (text, ms) => {
  expect(jobElapsed({ startedAt: 0 }, ms)).toBe(text);
  expect(jobElapsed({ startedAt: 0, completedAt: ms }, 9e9)).toBe(text);
});
