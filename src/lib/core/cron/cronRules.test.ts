import { expect, test } from 'vitest';
import {
  cadenceProblem,
  cronOfShape,
  describeCron,
  nextCronRun,
  shapeOfCron,
} from './cronRules.ts';
import { parseCron } from './parseCron.ts';

const sorted = (numbers: ReadonlySet<number>) => [...numbers].toSorted((a, b) => a - b);

test.each([
  ['0 22-2 * * *', 'hours', [0, 1, 2, 22, 23]],
  ['50-10/15 * * * *', 'minutes', [5, 50]],
  ['5/15 * * * *', 'minutes', [5, 20, 35, 50]],
  ['0 9 * * 5-7', 'daysOfWeek', [0, 5, 6]],
  ['0 9 * JAN,mar *', 'months', [1, 3]],
] as const)('%s allows the %s %j', (expression, field, allowed) => {
  expect(sorted(parseCron(expression)[field])).toEqual(allowed);
});

test.each([
  ['', 'the expression is empty'],
  ['@reboot', 'five fields expected, 1 given'],
  ['0 24 * * *', '24 is outside 0–23 for the hour'],
  ['0 x * * *', '"x" is not a hour'],
  ['0 99 * * 8', '8 is outside 0–6 for the day of week'],
  ['1-2-3 * * * *', 'the minute has a broken range'],
  ['1/2/3 * * * *', 'the minute has two steps'],
  ['*/0 * * * *', 'a step of zero in the minute'],
  ['1,,2 * * * *', 'the minute has an empty item'],
  ['* * * * *', /every 5 minutes, and this one fires 1 minute apart/],
  ['0,58 0,23 * * *', /2 minutes apart/],
  ['0,3 0 29 2 *', /3 minutes apart/],
])('"%s" is refused', (expression, message) => {
  expect(cadenceProblem(expression)?.message).toMatch(message);
});

const zurich = (text: string) => Date.parse(text);
test.each([
  // 02:30 does not exist in the night in which clocks go forward, and exists twice when they go back.
  ['30 2 * * *', '2027-03-27T03:00+01:00', '2027-03-29T02:30+02:00'],
  ['30 2 * * *', '2027-10-30T12:00+02:00', '2027-10-31T02:30+02:00'],
  ['30 2 * * *', '2027-10-31T02:30+02:00', '2027-11-01T02:30+01:00'],
  ['0 8 * * *', '2027-01-04T08:00:00+01:00', '2027-01-05T08:00+01:00'],
  ['0 8 * * *', '2027-01-04T07:59:59+01:00', '2027-01-04T08:00+01:00'],
  ['0 0 29 2 *', '2027-01-01T00:00+01:00', '2028-02-29T00:00+01:00'],
  ['0 8 1 * mon', '2027-01-29T12:00+01:00', '2027-02-01T08:00+01:00'],
  ['0 8 1 * mon', '2027-02-01T12:00+01:00', '2027-02-08T08:00+01:00'],
])('%s after %s comes at %s', (expression, after, next) => {
  expect(new Date(nextCronRun(expression, 'Europe/Zurich', zurich(after)))).toEqual(new Date(next));
});

test('what never comes, and a place that is none, are told', () => {
  expect(cadenceProblem('0 0 31 2 *')).toBeNull();
  expect(() => nextCronRun('0 0 31 2 *', 'UTC')).toThrow(/"0 0 31 2 \*" never fires within 1464/);
  expect(() => nextCronRun('0 8 * * *', 'Mars/Base')).toThrow('"Mars/Base" is not a time zone');
});

test('forms read what they wrote', () => {
  const time = { hour: 8, minute: 5 };
  for (const shape of [
    { every: 'minutes', step: 15 },
    { every: 'hour', minute: 15 },
    { every: 'day', ...time },
    { every: 'weekday', ...time },
    { every: 'week', weekday: 0, ...time },
    { every: 'month', day: 31, ...time },
  ] as const)
    expect(shapeOfCron(cronOfShape(shape))).toEqual(shape);
  expect(['*/20 * * * *', '5/15 * * * *', '0 8 * 1 *', '0 8,9 * * *'].map(shapeOfCron)).toEqual([
    null,
    null,
    null,
    null,
  ]);
  const words = {
    everyMinutes: String,
    everyHourAt: (minute: string) => `at ${minute}`,
    everyDay: 'daily',
    everyWeekday: 'weekdays',
    weeklyOn: (day: string, at: string) => `${day} ${at}`,
    monthlyOn: (day: number, at: string) => `${day}. ${at}`,
    at: (at: string) => `at ${at}`,
    days: ['Sunday'],
  };
  expect(describeCron('5 8 * * 0', words)).toBe('Sunday 08:05');
  expect(describeCron('0 8 * * mon-fri', words)).toBe('weekdays at 08:00');
  expect(describeCron('nonsense', words)).toBe('nonsense');
});
