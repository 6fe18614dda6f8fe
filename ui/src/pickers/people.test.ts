import { expect, test } from 'vitest';
import { entriesOf, entryKey, isPicked, pickerKey } from './people.ts';

test.each([
  ['ArrowDown', -1, 3, false, { kind: 'move', at: 0 }],
  ['ArrowUp', 0, 3, false, { kind: 'move', at: 2 }],
  ['ArrowDown', 0, 0, false, { kind: 'move', at: -1 }],
  ['Enter', 2, 3, false, { kind: 'pick', at: 2 }],
  ['Enter', -1, 3, false, { kind: 'pass' }],
  ['Enter', 3, 3, false, { kind: 'pass' }],
  ['Escape', 1, 3, true, { kind: 'clear' }],
  ['Escape', 1, 3, false, { kind: 'pass' }],
  ['Tab', 1, 3, true, { kind: 'pass' }],
] as const)('%s at %i of %i (may clear: %s)', (key, active, count, mayClear, action) => {
  expect(pickerKey(key, active, count, mayClear)).toEqual(action);
});

test('nobody comes last, and is picked by null alone', () => {
  const entries = entriesOf([{ id: 'none', name: 'Nona' }], true);
  expect(entries.map(entryKey)).toEqual(['person_none', 'none']);
  expect(entries.map((entry) => isPicked(entry, null))).toEqual([false, true]);
  expect(entries.map((entry) => isPicked(entry, undefined))).toEqual([false, false]);
});
