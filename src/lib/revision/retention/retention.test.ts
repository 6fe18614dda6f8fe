import { expect, test } from 'vitest';
import { marksOf, pathOf } from './curve.ts';
import {
  changeOf,
  isToday,
  minutesFor,
  mostRevised,
  rateClass,
  rateText,
  weekdayText,
} from './figures.ts';

test.each([
  [0.85, 'good', '85%'],
  [0.849, 'mid', '85%'],
  [0.7, 'mid', '70%'],
  [0.69, 'low', '69%'],
  [null, 'none', '—'],
])('a rate of %s is %s', (rate, kind, text) => {
  expect([rateClass(rate), rateText(rate)]).toEqual([kind, text]);
});

test('figures say nothing that nobody has counted', () => {
  const { reviews } = { reviews: 9 };
  expect(changeOf({ rate: 0.82, previous: 0.78, reviews })).toBe(4);
  expect(changeOf({ rate: 0.82, previous: null, reviews })).toBeNull();
  const due = (count: number, paceSeconds: number | null) =>
    minutesFor({ count, paceSeconds, streakDays: 0 });
  expect([due(45, 20), due(1, 10), due(5, null)]).toEqual([15, 1, null]);
});

test('the most revised decks come first, then what comes back soonest', () => {
  const decks = [
    ['late', 12, 900],
    ['never', 12, null],
    ['most', 20, null],
    ['soon', 12, 100],
  ] as const;
  const rows = decks.map(([id, reviews, nextDue]) => {
    return { id, name: id, mine: true, cardCount: 1, rate: null, reviews, nextDue, fragile: 0 };
  });
  expect(mostRevised(rows).map(({ id }) => id)).toEqual(['most', 'soon', 'late', 'never']);
});

test('a day is that of the calendar, wherever the page is read', () => {
  expect(weekdayText('2025-03-07', 'en')).toBe('Fri 07.03');
  const late = Date.parse('2025-03-07T23:30Z');
  expect([
    isToday('2025-03-07', 'UTC', late),
    isToday('2025-03-07', 'Europe/Zurich', late),
  ]).toEqual([true, false]);
});

test('the curve is drawn to scale, with the reviews on it', () => {
  const points = [
    { day: 0, withReviews: 100, without: 100 },
    { day: 1, withReviews: 95, without: 80 },
  ];
  expect(pathOf(points, 30, 'withReviews')).toBe('M40.0,28.0 L71.6,40.1');
  expect(marksOf([1, 9], points, 30).map(({ label, y }) => `${label} ${y.toFixed(1)}`)).toEqual([
    'R1 40.1',
    'R2 28.0',
  ]);
});
