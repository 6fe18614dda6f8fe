/*
 * Checks, on a fake clock, when TakeCutter hands a take to onTake and what close still answers
 * afterwards. The helper notes each take handed on as its index and length: 1920 samples at 48,000
 * a second make 0.04 s.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TakeCutter } from './takeCutter.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Takes of two packets, a packet being 20 ms long. */
function cut() {
  const taken: string[] = [];
  const cutter = new TakeCutter({
    boundSamples: 1920,
    holdMs: 1000,
    onTake: (_, index, seconds) => taken.push(`${index}: ${seconds} s`),
  });
  const add = (packets: number) => {
    for (let count = 0; count < packets; count += 1) {
      cutter.add({ bytes: new Uint8Array(3), samples: 960 });
    }
  };
  return { cutter, taken, add };
}

it('joins what is said right after a take to it when that is the end', () => {
  const { cutter, taken, add } = cut();
  add(5);
  expect(taken).toEqual(['0: 0.04 s']);
  // Packets three and four were held back as take 1 and the fifth was in no take yet, so close
  // joins all three.
  expect(cutter.close()).toMatchObject({ index: 1, samples: 3 * 960 });
  // Close has cleared the timer of the held take, or it would be handed on here as well.
  vi.runAllTimers();
  expect(taken).toHaveLength(1);
});

it('hands on a take when nothing ends it for a while', () => {
  const { cutter, taken, add } = cut();
  add(2);
  vi.advanceTimersByTime(1000);
  expect(taken).toEqual(['0: 0.04 s']);
  expect(cutter.close()).toBeNull();
  add(1);
  expect(cutter.close()).toMatchObject({ index: 1, samples: 960 });
});
