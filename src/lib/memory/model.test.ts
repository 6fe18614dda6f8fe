import { expect, test } from 'vitest';
import { memoryAge, memoryLinkNames, memoryLinkSegments, pinIsSuspended } from './model.ts';

const now = Date.parse('2030-06-01T12:00:00Z');
const daysAgo = (days: number) => now - days * 86_400_000;

test.each([
  ['volatile', 29.9, 'fresh'],
  ['volatile', 30, 'verify'],
  ['volatile', 89.9, 'verify'],
  ['volatile', 90, 'stale'],
  ['medium', 364, 'fresh'],
  ['medium', 365, 'verify'],
  ['verify-on-use', 0, 'verify'],
  ['stable', 9999, 'fresh'],
  ['of a newer service', 9999, 'fresh'],
])('what is %s is after %d days %s', (policy, days, ageWarning) => {
  expect(memoryAge(daysAgo(days), daysAgo(9999), policy, now).ageWarning).toBe(ageWarning);
});

test('the age counts from the last change, else from the start, and is never negative', () => {
  expect(memoryAge(null, new Date(daysAgo(3)).toISOString(), 'stable', now).ageDays).toBe(3);
  expect(memoryAge(daysAgo(-2), daysAgo(9), 'stable', now).ageDays).toBe(0);
});

test('only names between double brackets are links', () => {
  expect(memoryLinkSegments('see [[alpha]] and [[beta-2]]')).toEqual([
    { kind: 'text', value: 'see ' },
    { kind: 'link', name: 'alpha' },
    { kind: 'text', value: ' and ' },
    { kind: 'link', name: 'beta-2' },
  ]);
  const plain = '[[Alpha]], [[-x]] and [[a b]]';
  expect(memoryLinkSegments(plain)).toEqual([{ kind: 'text', value: plain }]);
  expect(memoryLinkSegments('')).toEqual([]);
  expect(memoryLinkNames('[[a]] [[b]] [[a]]')).toEqual(['a', 'b']);
});

test.each([
  [true, 'extractor', true],
  [true, 'import', false],
  [false, 'extractor', false],
])('pinned: %s, written by %s: the pin is suspended: %s', (pinned, origin, suspended) => {
  expect(pinIsSuspended({ pinned, origin })).toBe(suspended);
});
