import { expect, test } from 'vitest';
import {
  roughAgo,
  zonedAgo,
  zonedDay,
  zonedDayAhead,
  zonedRecentDay,
  zonedShortAgo,
  zonedTimeOrDay,
} from './dateTexts.ts';

const ZURICH = 'Europe/Zurich';
const at = (text: string) => Date.parse(`${text}+01:00`);
const now = at('2025-03-12T14:00');

test.each([
  ['fr', '2025-03-01T08:00', '1er mars'],
  ['fr', '2024-03-01T08:00', '1er mars 2024'],
  ['fr', '2025-03-11T08:00', '11 mars'],
  ['it', '2025-03-01T08:00', '1º mar'],
  ['de-CH', '2025-03-01T08:00', '1. März'],
  ['es', '2025-03-01T08:00', '1 mar'],
])('a day in %s: %s reads "%s"', (locale, instant, text) => {
  expect(zonedDay(at(instant), locale, ZURICH, 'short', now)).toBe(text);
});

test('the year is that of the zone', () => {
  const newYear = Date.parse('2025-01-01T02:00Z');
  expect(zonedDay(newYear, 'en', ZURICH, 'long', now)).toBe('1 January');
  expect(zonedDay(newYear, 'en', 'America/New_York', 'long', now)).toBe('31 December 2024');
});

test.each([
  // instant, timeOrDay, recentDay, dayAhead, ago, shortAgo, roughAgo
  ['2025-03-12T13:59:30', '13:59', 'today', 'today', 'now', 'now', 'today'],
  ['2025-03-12T14:10', '14:10', 'today', 'today', 'now', 'now', 'today'],
  ['2025-03-12T00:30', '00:30', 'today', 'today', '13 hours ago', '13 hr ago', 'yesterday'],
  ['2025-03-11T23:50', 'yesterday', 'yesterday', 'today', '14 hours ago', 'yesterday', 'yesterday'],
  ['2025-03-09T14:00', '9 Mar', '3 days ago', 'today', '3 days ago', '9 Mar', '3 days ago'],
  ['2025-03-05T14:00', '5 Mar', '5 Mar', 'today', '5 Mar', '5 Mar', 'last week'],
  ['2025-03-13T09:00', '13 Mar', 'tomorrow', 'tomorrow', 'now', 'now', 'tomorrow'],
  ['2025-03-16T09:00', '16 Mar', 'in 4 days', 'Sunday', 'now', 'now', 'in 4 days'],
  [
    '2024-12-12T14:00',
    '12 Dec 2024',
    '12 Dec 2024',
    'today',
    '12 Dec 2024',
    '12 Dec 2024',
    '3 months ago',
  ],
])('%s, seen from 12 March at two', (text, ...texts) => {
  const instant = at(text);
  expect([
    zonedTimeOrDay(instant, 'en', ZURICH, now),
    zonedRecentDay(instant, 'en', ZURICH, now),
    zonedDayAhead(instant, 'en', ZURICH, now),
    zonedAgo(instant, 'en', ZURICH, 'long', now),
    zonedShortAgo(instant, 'en', ZURICH, now),
    roughAgo(instant, 'en', now),
  ]).toEqual(texts);
});

test('yesterday is the day before, also when it was minutes ago', () => {
  const afterMidnight = at('2025-03-12T00:10');
  const lateEvening = at('2025-03-11T23:50');
  expect(zonedTimeOrDay(lateEvening, 'fr', ZURICH, afterMidnight)).toBe('hier');
  expect(zonedShortAgo(lateEvening, 'en', ZURICH, afterMidnight)).toBe('20 min ago');
});

test('what is no date gives no text', () => {
  for (const instant of [NaN, Infinity, 9e15]) {
    expect(zonedDay(instant, 'en', ZURICH) + zonedAgo(instant, 'en', ZURICH)).toBe('');
  }
});
