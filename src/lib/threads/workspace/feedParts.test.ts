import { expect, it } from 'vitest';
import type { DrawEntry } from '#lib/runs/drawPlan.ts';
import { feedParts } from './feedParts.ts';

const entry = (timestamp: number): DrawEntry => ({
  key: `${timestamp}`,
  msg: { kind: 'flow', id: `${timestamp}`, timestamp, category: 'info', text: '' },
  draw: 'row',
  extras: {},
});
const entries = Array.from({ length: 200 }, (_, at) => entry(at + 1000));
const sizes = (parts: ReturnType<typeof feedParts>) => parts.map((part) => part.entries.length);

it('begins a new part when one has grown long, and leaves those there are', () => {
  const early = feedParts(entries.slice(0, 70), [1000], []);
  expect(sizes(early)).toEqual([60, 10]);
  const late = feedParts(entries, [1000], early);
  expect(sizes(late)).toEqual([60, 60, 60, 20]);
  expect(late[0]).toBe(early[0]);

  // Older turns are read, and something is told late.
  const older = [entry(900), ...entries.slice(0, 5), entry(1004.5), ...entries.slice(5)];
  const whole = feedParts(older, [900, 1000], late);
  expect(sizes(whole)).toEqual([1, 61, 60, 60, 20]);
  expect(whole.slice(2)).toEqual(late.slice(1));
  expect(whole[4]).toBe(late[3]);
});

it('keeps together what happened at one moment', () => {
  const burst = Array.from({ length: 80 }, () => entry(2000));
  expect(sizes(feedParts([...burst, entry(2001)], [2000], []))).toEqual([80, 1]);
});
