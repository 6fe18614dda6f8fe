import * as v from 'valibot';
import { describe, expect, test } from 'vitest';
import {
  goalTarget,
  habitSettings,
  measureSettings,
  memorizeTarget,
  plannedPiece,
  readingFitsUnit,
  repertoireSettings,
  roundToThousandths,
  trackRhythm,
} from './contract.ts';
import { weekAfter, weekOf } from './days.ts';
import { habitProgress } from './progress/habitProgress.ts';
import type { Logged } from './progress/logged.ts';
import { measureProgress } from './progress/measureProgress.ts';
import { milestonesProgress, repertoireProgress } from './progress/stepsProgress.ts';
import { trainProgress } from './progress/trainProgress.ts';
import { mergeGoal, splitGoals, type PersonalGoal } from './records.ts';

test.each([
  [trackRhythm, { every: 'days', days: [1, 3] }, true],
  [trackRhythm, { every: 'days', days: [1, 3, 3] }, false],
  [trackRhythm, { every: 'days', days: [] }, false],
  [trackRhythm, { every: 'week', times: 8 }, false],
  [trackRhythm, { every: 'day', times: 1 }, false],
  [habitSettings, { rhythm: { every: 'day' }, quota: 0 }, false],
  [memorizeTarget, { retention: 0.98 }, false],
  [repertoireSettings, { keepDays: 2 }, false],
  [repertoireSettings, { keepDays: 365, masterAfter: 10 }, true],
  [measureSettings, { unit: 'kg', better: 'down', start2: 80 }, false],
  [measureSettings, { unit: 'mmHg', better: 'down', start: 130, start2: 85 }, true],
  [plannedPiece, { how: '   ' }, false],
  [goalTarget, { value: 0, unit: 'km' }, false],
  [goalTarget, { value: 0.001, unit: 'km' }, true],
])('%o reads %j: %s', (schema, value, fits) => {
  expect(v.safeParse<v.GenericSchema>(schema, value).success).toBe(fits);
});

test('readings have as many values as their unit', () => {
  expect(readingFitsUnit('kg', { value: 70, value2: 1 })).toBe(false);
  expect(readingFitsUnit('mmHg', { value: 120 })).toBe(false);
  expect([1.2345, -1.2345, 1.0005].map(roundToThousandths)).toEqual([1.235, -1.234, 1.001]);
});

test('weeks belong to the year of their Thursday', () => {
  expect(['2027-01-03', '2027-01-04', '2026-12-31', '2024-12-30'].map(weekOf)).toEqual([
    '2026-W53',
    '2027-W01',
    '2026-W53',
    '2025-W01',
  ]);
  expect(weekAfter('2026-12-31', 1)).toBe('2027-W01');
});

const on = (day: string, more: Partial<Logged> = {}): Logged => ({ day, measures: {}, ...more });
const today = '2027-03-10';
const asOf = { today, since: '2027-03-01' };

describe('habits', () => {
  const daily = { rhythm: { every: 'day' as const } };

  test('today breaks nothing before it is over', () => {
    const kept = ['06', '07', '08', '09'].map((day) => on(`2027-03-${day}`));
    expect(habitProgress(daily, undefined, kept, asOf)).toMatchObject({
      streak: 4,
      regularity: { done: 4, expected: 9 },
      state: 'behind',
      today: { due: true, done: 0, quota: 1 },
    });
    expect(habitProgress(daily, undefined, [...kept, on(today)], asOf)).toMatchObject({
      streak: 5,
      regularity: { done: 5, expected: 10 },
    });
    expect(habitProgress(daily, undefined, [], asOf).state).toBe('not_started');
  });

  test('a quota is kept by as many', () => {
    const glasses = { ...daily, quota: 8 };
    const drunk = [on('2027-03-09', { measures: { value: 7 } }), on('2027-03-09')];
    expect(habitProgress(glasses, undefined, drunk, asOf).streak).toBe(1);
  });

  test('so many times a week, on whichever days', () => {
    const runs = ['02', '04', '06', '09', '10'].map((day) => on(`2027-03-${day}`));
    const weekly = { rhythm: { every: 'week' as const, times: 3 } };
    expect(habitProgress(weekly, undefined, runs, asOf)).toMatchObject({
      streak: 1,
      streakUnit: 'week',
      week: { done: 2, expected: 3 },
      regularity: { done: 5, expected: 5 },
      today: { due: true },
    });
    // Whoever begins on a Saturday had two days of that week.
    const weekend = [on('2027-03-06'), on('2027-03-07')];
    const begun = { today: '2027-03-08', since: '2027-03-06' };
    expect(habitProgress(weekly, undefined, weekend, begun)).toMatchObject({
      regularity: { done: 2, expected: 2 },
      state: 'on_track',
    });
  });
});

test.each([
  [[80, 79, 78], '2027-06-01', 'on_track'],
  [[80, 79.9, 79.8], '2027-03-20', 'behind'],
  [[80, 74], null, 'met'],
  [[80], null, 'on_track'],
  [[], null, 'not_started'],
])('a weight of %j until %s is %s', (values, deadline, state) => {
  const readings = values.map((value, at) => on(`2027-03-0${at + 1}`, { measures: { value } }));
  const settings = { unit: 'kg' as const, better: 'down' as const };
  const progress = measureProgress(settings, { value: 75 }, readings, { ...asOf, deadline });
  expect(progress.state).toBe(state);
});

test.each([
  [[140, 90], [120, 85], 'on_track', 0.5],
  [[140, 90], [120, 78], 'met', 1],
  // It was low enough at first.
  [[140, 78], [130, 84], 'on_track', 0],
])('a blood pressure from %j to %j is %s', (first, last, state, meter) => {
  const readings = [first, last].map(([value = 0, value2 = 0], at) =>
    on(`2027-03-0${at + 1}`, { measures: { value, value2 } }),
  );
  const settings = { unit: 'mmHg' as const, better: 'down' as const };
  const progress = measureProgress(settings, { value: 125, value2: 80 }, readings, asOf);
  expect(progress).toMatchObject({ state, meter });
});

test('steps are late from the day after', () => {
  const steps = ['2027-03-09', '2027-03-10'].map((due, at) => ({ id: `${at}`, planned: { due } }));
  expect(milestonesProgress(steps, [], asOf)).toMatchObject({
    state: 'behind',
    late: 1,
    next: { itemId: '0', inDays: -1 },
  });
  const reached = milestonesProgress(steps, [on('2027-03-10', { itemId: '0' })], asOf);
  expect(reached).toMatchObject({ state: 'under_way', reached: 1, items: [{ lateDays: 1 }, {}] });
});

test('pieces are practised in the order in which they need it', () => {
  const ok = { measures: { outcome: 'ok' as const } };
  const often = (itemId: string, month: string) =>
    ['01', '02', '03'].map((day) => on(`2027-${month}-${day}`, { itemId, ...ok }));
  const entries = [
    ...often('rusty', '01'),
    ...often('mastered', '03'),
    on('2027-03-01', { itemId: 'learning', ...ok }),
    on('2027-03-02', { itemId: 'failing', measures: { outcome: 'failed' } }),
  ];
  const pieces = ['new', 'mastered', 'learning', 'rusty', 'failing'].map((id) => ({
    id,
    planned: {},
  }));
  const progress = repertoireProgress({}, pieces, entries, asOf);
  expect(progress.next).toEqual(['failing', 'rusty', 'learning', 'new', 'mastered']);
  expect(progress.items.map(({ itemId, status }) => itemId === status)).not.toContain(false);
});

test('training is held against its weeks', () => {
  const run = (day: string, km: number) =>
    on(day, { measures: { distanceM: km * 1000, durationS: km * 300 } });
  const plan = ['2027-W09', '2027-W10'].map((week) => ({ week, km: 10, sessions: 2 }));
  const state = (...runs: Logged[]) => trainProgress(plan, runs, asOf).state;
  expect(state(run('2027-03-02', 10), run('2027-03-09', 5))).toBe('on_track');
  expect(state(run('2027-03-02', 7), run('2027-03-09', 5))).toBe('behind');
  expect(state(run('2027-03-02', 10), run('2027-03-09', 13))).toBe('over');
  expect(trainProgress([], [run('2027-03-09', 10)], asOf)).toMatchObject({
    state: 'unplanned',
    weeks: [{ week: '2027-W10', minutes: 50, paceSPerKm: 300, load: 250 }],
  });
});

test('an answer without tracks keeps those that are shown', () => {
  const goal = (id: string, more: Partial<PersonalGoal> = {}): PersonalGoal => ({
    id,
    title: id,
    category: 'health',
    status: 'active',
    createdAt: '2027-01-01',
    doneAt: null,
    deadline: null,
    ...more,
  });
  const shown = [goal('a', { tracks: [], weeklyReview: null }), goal('b')];
  expect(mergeGoal(shown, goal('a', { title: 'new' }))).toMatchObject([
    { title: 'new', tracks: [], weeklyReview: null },
    { id: 'b' },
  ]);
  expect(mergeGoal(shown, goal('c')).map(({ id }) => id)).toEqual(['c', 'a', 'b']);
  const done = [goal('x', { status: 'done' }), goal('y', { status: 'done', doneAt: '2027-02-01' })];
  expect(splitGoals(done).done.map(({ id }) => id)).toEqual(['y', 'x']);
});
