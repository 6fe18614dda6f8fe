import { afterEach, expect, it, vi } from 'vitest';
import { createFrameBatcher } from './frameBatcher.ts';

afterEach(() => vi.unstubAllGlobals());

it('hands over the text of each agent once per frame', () => {
  const frames: (() => void)[] = [];
  vi.stubGlobal('requestAnimationFrame', (act: () => void) => frames.push(act));
  vi.stubGlobal('cancelAnimationFrame', () => frames.splice(0));
  const told: string[] = [];
  const batcher = createFrameBatcher((agent, segments) => {
    for (const [key, { text, firstEventTs }] of segments) {
      told.push(`${agent} ${key} ${text} ${firstEventTs}`);
    }
  });
  batcher.push('a', '1', 'Hel', 5);
  batcher.push('b', '1', 'dropped', 6);
  batcher.push('a', '1', 'lo', 7);
  batcher.drop('b');
  expect(frames).toHaveLength(1);
  frames.pop()?.();
  batcher.push('a', '2', 'Now', 8);
  batcher.flushNow();
  expect(frames).toEqual([]);
  expect(told).toEqual(['a 1 Hello 5', 'a 2 Now 8']);
});
