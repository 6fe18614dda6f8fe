import { expect, test } from 'vitest';
import { dueAt, holdLabel, type HeldLabel } from './heldLabel.ts';
import { minutesBetween } from './minutesBetween.ts';

/** What is shown after labels came at these moments; a tool's label ends in "!". */
function shownAfter(...labels: [at: number, label: string][]): string | undefined {
  let held: HeldLabel | undefined;
  for (const [at, label] of labels) held = holdLabel(held, label, label.endsWith('!'), at);
  return held?.shown;
}

test.each<[string, string, ...[number, string][]]>([
  ['the first label shows at once', 'A', [0, 'A']],
  ['so does each label of a tool', 'C!', [0, 'A'], [10, 'B!'], [20, 'C!']],
  ['another waits while the first is new', 'A', [0, 'A'], [300, 'B'], [1199, 'B']],
  ['and follows once that was long enough', 'B', [0, 'A'], [300, 'B'], [1200, 'B']],
  ['however old the first, it must last a while', 'A', [0, 'A'], [5000, 'B'], [5699, 'B']],
  ['and then shows', 'B', [0, 'A'], [5000, 'B'], [5700, 'B']],
  ['one that changes again begins anew', 'A', [0, 'A'], [5000, 'B'], [5500, 'C'], [5700, 'C']],
  [
    'one that comes back has nothing to wait for',
    'A',
    [0, 'A'],
    [900, 'B'],
    [1000, 'A'],
    [9000, 'A'],
  ],
])('%s', (_, shown, ...labels) => {
  expect(shownAfter(...labels)).toBe(shown);
});

test('a waiting label knows its moment', () => {
  expect(dueAt(holdLabel({ shown: 'A', shownSince: 0 }, 'B', false, 300))).toBe(1200);
  expect(dueAt(holdLabel({ shown: 'A', shownSince: 0 }, 'B', false, 800))).toBe(1500);
  expect(dueAt({ shown: 'A', shownSince: 0 })).toBe(Infinity);
});

test.each([
  [0, 59_999, 0],
  [0, 125_000, 2],
  [60_000, 0, 0],
])('from %i to %i are %i minutes', (from, to, minutes) => {
  expect(minutesBetween(from, to)).toBe(minutes);
});
