import { describe, expect, test } from 'vitest';
import { dayOrTime, recentAgo, shortAgo, timeAgo } from './ago.ts';

const noon = Date.parse('2025-03-05T12:00:00+01:00');
const before = (seconds: number) => new Date(noon - seconds * 1000).toISOString();
const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

describe('timeAgo', () => {
  test.each([
    [44, 'now'],
    [46, '46 seconds ago'],
    [89 * MINUTE, '1 hour ago'],
    [DAY, 'yesterday'],
    [-DAY, 'tomorrow'],
    [8 * DAY, '25.02.2025'],
  ])('%i s ago: %s', (age, phrase) => {
    expect(timeAgo(before(age), 'en', noon)).toBe(phrase);
  });

  test('stays a phrase from a week on when asked to', () => {
    const phrase = (age: number) => timeAgo(before(age), 'en', noon, { relative: true });
    expect([8, 60, 800].map((days) => phrase(days * DAY))).toEqual([
      'last week',
      '2 months ago',
      '2 years ago',
    ]);
  });
});

test('the day is that of the reader, not the number of hours', () => {
  const now = Date.parse('2025-03-05T00:10:00+01:00');
  const lateLastNight = '2025-03-04T23:50:00+01:00';
  expect(dayOrTime(lateLastNight, 'en', now)).toBe('yesterday');
  expect(dayOrTime(lateLastNight, 'en', now, { timeZone: 'America/New_York' })).toBe('17:50');
  expect(dayOrTime('2025-03-05T00:05:00+01:00', 'en', now)).toBe('00:05');
  expect(dayOrTime('2025-03-01T10:00:00+01:00', 'en', now)).toBe('01.03.2025');
});

describe('compact ages', () => {
  test.each([
    [-DAY, 'maintenant', 'maintenant'],
    [5 * MINUTE, '5 min', 'il y a 5 min'],
    [3 * HOUR, '3 h', 'il y a 3 h'],
    [13 * HOUR, 'hier', 'hier'],
    [4 * DAY, '01.03.2025', '1er mars'],
    [369 * DAY, '01.03.2024', '1er mars 2024'],
  ])('%i s ago in French: %s, or in lists %s', (age, short, recent) => {
    expect(spaced(shortAgo(before(age), 'fr', noon))).toBe(short);
    expect(spaced(recentAgo(before(age), 'fr', noon))).toBe(recent);
  });
});

test('a value that is no date gives no text instead of failing the page', () => {
  for (const say of [timeAgo, dayOrTime, shortAgo, recentAgo]) expect(say('soon', 'en')).toBe('');
});

function spaced(text: string): string {
  return text.replace(/\s/g, ' ');
}
