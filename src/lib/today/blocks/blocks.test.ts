import { beforeAll, expect, test } from 'vitest';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { recentDay } from './recentDay.ts';
import { ringLines } from './ringLines.ts';

beforeAll(() => speak('en'));

test.each([
  ['12 min', ['12 min']],
  ['noch 5 Mi', ['noch 5 Mi']],
  ['encore 12 min', ['encore', '12 min']],
  ['minutes left', ['minutes left']],
  ['', []],
])('"%s" stands in the ring on lines of its own', (label, lines) => {
  expect(ringLines(label)).toEqual(lines);
});

test.each([
  ['2027-03-10T08:05Z', '09:05'],
  ['2027-03-09T22:30Z', 'yesterday'],
  ['2027-03-04T12:00Z', 'Thursday'],
  ['2027-03-03T12:00Z', '3 Mar'],
  ['soon', ''],
])('what was opened at %s: %s', (openedAt, told) => {
  const now = Date.parse('2027-03-10T12:00Z');
  expect(recentDay(t, openedAt, { now, locale: 'en', zone: 'Europe/Zurich' })).toBe(told);
});
