/*
 * Checks that a take keeps at least half its window, and that take, grace and hold fill it
 * exactly.
 */
import { expect, it } from 'vitest';
import { TAKE_HOLD_MS } from '../capture/rates.ts';
import { takeLimits } from './takeLimits.ts';

it.each([
  [30, 18_500],
  [14, 7_000],
  [5, 2_500],
])('fits takes into a window of %i seconds', (seconds, takeMs) => {
  const limits = takeLimits(seconds);
  expect(limits.takeMs).toBe(takeMs);
  expect(limits.takeMs + limits.graceMs + TAKE_HOLD_MS).toBe(seconds * 1000);
});
