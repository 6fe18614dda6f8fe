import { expect, test } from 'vitest';
import { Saved } from './saved.svelte.ts';

test.each<[string, Record<string, unknown>, number]>([
  ['the same values', { name: 'Noor', tags: ['a'], due: null }, 0],
  ['a new member without a value', { name: 'Noor', tags: ['a'], due: null, note: undefined }, 0],
  ['a new member', { name: 'Noor', tags: ['a'], due: null, note: '' }, 1],
  ['a member gone and one changed within', { name: 'Noor', tags: ['a', 'b'] }, 2],
])('%s', (_, next, changed) => {
  let values: Record<string, unknown> = { name: 'Noor', tags: ['a'], due: null };
  const saved = new Saved(() => values);
  values = next;
  expect(saved.changed).toBe(changed);
  saved.mark();
  expect(saved.dirty).toBe(false);
});

test('what is edited in place does not reach the saved values', () => {
  const values = { tags: ['a'] };
  const saved = new Saved(() => values);
  values.tags.push('b');
  expect(saved.dirty).toBe(true);
  expect(saved.saved).toEqual({ tags: ['a'] });
});
