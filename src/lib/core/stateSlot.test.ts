import { expect, test } from 'vitest';
import { createStateSlot } from './stateSlot.svelte.ts';

test('a slot is known from its first filling until it is reset', () => {
  const slot = createStateSlot<string[]>('projects', []);
  expect([slot.get(), slot.known]).toEqual([[], false]);
  slot.set([]);
  expect(slot.known).toBe(true);
  slot.seed(['a']);
  expect(slot.get()).toEqual(['a']);
  slot.reset();
  expect([slot.get(), slot.known]).toEqual([[], false]);
});

test('a slot that merges keeps what it already holds', () => {
  const slot = createStateSlot<Record<string, number>>(
    'artifact-covers',
    {},
    { merge: (current, incoming) => ({ ...current, ...incoming }) },
  );
  slot.set({ a: 1, b: 1 });
  slot.set({ b: 2 });
  expect(slot.get()).toEqual({ a: 1, b: 2 });
  slot.reset();
  expect(slot.get()).toEqual({});
});
