import type {
  GoalTrack,
  HabitProgress,
  MeasureProgress,
  TrackEntry,
  TrackProgress,
} from '@dovrane/engines/goals/records.ts';
import { beforeAll, expect, test } from 'vitest';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { entryText } from './entryText.ts';
import { measureSummary } from './measureText.ts';
import { readingText } from './readingText.ts';
import { removeConfirmText } from './removeConfirmText.ts';
import { rhythmText } from './rhythmText.ts';
import { trackLine } from './trackLine.ts';

beforeAll(() => speak('en'));

test.each([
  [{ every: 'day' }, 'every day'],
  [{ every: 'week', times: 3 }, '3 times a week'],
  [{ every: 'days', days: [5, 1, 3] }, 'every Monday, Wednesday and Friday'],
  [{ every: 'days', days: [7, 6, 5, 4, 3, 2, 1] }, 'every day'],
] as const)('the rhythm %j is "%s"', (rhythm, text) => {
  expect(rhythmText(t, rhythm as Parameters<typeof rhythmText>[1], 'en')).toBe(text);
});

test.each([
  [{ value: 72.5 }, 'kg', 'fr', false, '72,5 kg'],
  [{ value: 120, value2: 80 }, 'mmHg', 'en', false, '120/80 mmHg'],
  [{ value: -0.5 }, 'kg', 'en', true, '-0.5 kg'],
  [{ value: 3 }, 'count', 'en', true, '+3'],
  [{ value: 1200 }, 'eur', 'en', false, '€1,200'],
  [{ value: 12.5 }, 'percent', 'en', false, '12.5%'],
] as const)('%j %s reads in %s', (reading, unit, locale, isChange, text) => {
  expect(readingText(reading, unit, locale, isChange).replaceAll('\u00A0', ' ')).toBe(text);
});

const habit = (today: HabitProgress['today'], expected = 0) =>
  ({
    method: 'habit',
    today,
    week: { done: 1, expected: 3 },
    regularity: { done: 4, expected },
  }) as TrackProgress;
const measure = (trendPerWeek: number) =>
  ({
    method: 'measure',
    last: { value: 80, value2: null },
    sinceLastDays: 1,
    trendPerWeek,
  }) as MeasureProgress;
const week = (figures: object) =>
  ({
    method: 'train',
    weeks: [
      { week: '2027-W01', km: 8.25, sessions: 2, plannedKm: null, paceSPerKm: null, ...figures },
    ],
  }) as unknown as TrackProgress;

const settings = { unit: 'kg', rhythm: { every: 'week', times: 3 } };

test.each([
  [null, {}, 'Not followed yet'],
  [habit({ due: true, done: 1, quota: 3 }), {}, '1 of 3 today'],
  [habit({ due: true, done: 1, quota: 1 }, 5), {}, 'done today · kept 80%'],
  [habit({ due: true, done: 0, quota: 1 }), {}, 'due today'],
  [habit({ due: false, done: 0, quota: 1 }), {}, 'nothing due today'],
  [habit({ due: true, done: 0, quota: 1 }), settings, '1 of 3 this week'],
  [measure(0), { unit: 'stone' }, '80 yesterday · target: 75'],
  [measure(-0.499), settings, '80 kg yesterday · target: 75 kg · -0.5 kg a week'],
  [week({ plannedKm: 20 }), {}, '8.3 of 20 km this week'],
  [
    week({ plannedSessions: 3, paceSPerKm: 330 }),
    {},
    '2 sessions of 3 this week · pace 5:30 min/km',
  ],
  [week({}), {}, '8.3 km in 2 sessions this week'],
  [week({ week: '2026-W53' }), {}, 'Nothing this week'],
])('a track is told in one line (%#)', (progress, given, line) => {
  const track = { settings: given, target: { value: 75 }, items: [] };
  expect(trackLine(t, progress, 'en', '2027-W01', track).replaceAll('\u00A0', ' ')).toBe(line);
});

test('steps and pieces are told with what comes next', () => {
  const items = [{ id: 'a', label: 'Sign up', planned: {}, position: 0 }];
  const line = (progress: object) =>
    trackLine(t, progress as TrackProgress, 'en', '', { settings: {}, items });
  const steps = { method: 'milestones', total: 3, reached: 1, late: 1 };
  const next = { itemId: 'a', due: `${new Date().getFullYear()}-01-02` };
  expect(line({ ...steps, next: { ...next, inDays: 1 } })).toBe(
    '1 of 3 reached · 1 late · next: Sign up, tomorrow',
  );
  expect(line({ ...steps, next: { ...next, inDays: -1 } })).toMatch(/next: Sign up, 2 Jan$/);
  const pieces = { method: 'repertoire', total: 2, mastered: 1, next: ['a'] };
  expect(line({ ...pieces, items: [{ status: 'rusty' }] })).toBe(
    '1 of 2 mastered · 1 to practise again · next: Sign up',
  );
});

test('a chart is told from its first reading to its last', () => {
  const year = new Date().getFullYear();
  const points = [
    { at: `${year}-01-01`, value: 82, value2: null },
    { at: `${year}-01-08`, value: 80, value2: null },
  ];
  const text = measureSummary(t, points, 'kg', { value: 75 }, 'en').replaceAll('\u00A0', ' ');
  expect(text).toBe('2 readings: 82 kg first (1 Jan), 80 kg last (8 Jan). Target: 75 kg.');
});

test.each([
  [
    'train',
    { distanceM: 10_000, durationS: 3900 },
    'Long run · 10 km · 1 h 05 min · 6:30 min/km · effort 7 of 10',
  ],
  ['habit', {}, 'Long run · 1 time · effort 7 of 10'],
  ['measure', { value: 80 }, 'Long run · 80 kg · effort 7 of 10'],
  ['repertoire', { outcome: 'failed' }, 'Long run · did not work yet · effort 7 of 10'],
] as const)('an entry of the method %s in one line', (method, measures, text) => {
  const items: GoalTrack['items'] = [{ id: 'a', label: 'Long run', planned: {}, position: 0 }];
  const entry: TrackEntry = {
    id: '1',
    occurredAt: '2027-01-03',
    kind: 'log',
    itemId: 'a',
    measures,
    effort: 7,
  };
  const track = { method, settings, items };
  expect(entryText(t, entry, track, 'en').replaceAll('\u00A0', ' ')).toBe(`Sun 3 Jan · ${text}`);
  const review = {
    ...entry,
    kind: 'review',
    occurredAt: '2027-01-03T23:30:00Z',
    measures: { rating: 3 },
  } as const;
  expect(entryText(t, review, track, 'en', 'Europe/Zurich')).toBe('Mon 4 Jan · known');
});

test.each([
  ['habit', { sessions: 100, atLeast: true }, 'At least 100 logged days go as well.'],
  ['measure', { sessions: 1, atLeast: false }, '1 reading goes as well.'],
  ['train', { sessions: 0, atLeast: false }, 'No session is logged there.'],
  ['train', null, 'Everything that you have logged there goes as well.'],
  ['memorize', null, 'Your cards, and what you know of them, stay where you revise.'],
] as const)('what goes along with a track of the method %s', (method, count, text) => {
  expect(removeConfirmText(t, { method }, count)).toBe(text);
});
