import { expect, test } from 'vitest';
import { addDays } from '../days.ts';
import { habitProgress } from '../progress/habitProgress.ts';
import type { MilestonesProgress, RepertoireProgress, TrackItem, TrainWeek } from '../records.ts';
import { stripDays, weeksKept } from './habitDays.ts';
import { milestoneRows, repertoireRows } from './itemRows.ts';
import { chartWeeks, trainWeekBars } from './trainBars.ts';
import { trendGeometry } from './trendGeometry.ts';

/** A Sunday. */
const TODAY = '2027-01-03';

test('a week counts once it is kept, and against nobody before it is over', () => {
  const on = (...back: number[]) =>
    back.map((days) => ({ day: addDays(TODAY, -days), measures: {} }));
  const kept = (today: string, ...back: number[]) => {
    const settings = { rhythm: { every: 'week', times: 3 } } as const;
    const asOf = { today, since: addDays(TODAY, -20) };
    return weeksKept(habitProgress(settings, undefined, on(...back), asOf), today, 3);
  };
  // Three weeks since it was made, the first of them whole.
  expect(kept(TODAY, 0, 2, 4)).toEqual({ kept: 1, asked: 3 });
  const friday = addDays(TODAY, -2);
  expect(kept(friday, 4)).toEqual({ kept: 0, asked: 2 });
  expect(kept(friday, 4, 3, 2, 7)).toEqual({ kept: 1, asked: 3 });
});

test('the strip says what became of each day', () => {
  const rhythm = { every: 'days' as const, days: [1, 3, 5, 7] };
  const entries = [
    { day: '2027-01-01', measures: { value: 2 } },
    { day: '2026-12-30', measures: {} },
  ];
  const progress = habitProgress({ rhythm, quota: 2 }, undefined, entries, {
    today: TODAY,
    since: '2026-12-01',
  });
  const kinds = stripDays(progress, TODAY).map(({ kind }) => kind);
  expect(kinds.slice(-7)).toEqual(['missed', 'rest', 'partly', 'rest', 'done', 'rest', 'open']);
});

const item = (id: string, due?: string): TrackItem => ({
  id,
  label: id,
  planned: due ? { due } : {},
  position: 0,
});

test('steps stand by their days, those without one last', () => {
  const items = [item('free'), item('later', '2027-02-01'), item('late', '2027-01-01')];
  const reached = { itemId: 'done', due: '2026-12-01', reachedOn: '2026-12-03', lateDays: 2 };
  const progress = { items: [reached] } as unknown as MilestonesProgress;
  const rows = milestoneRows([...items, item('done'), item('now', TODAY)], progress, TODAY);
  expect(rows.map(({ itemId, status, lateDays }) => [itemId, status, lateDays])).toEqual([
    ['done', 'reached', 2],
    ['late', 'late', 2],
    ['now', 'today', 0],
    ['later', 'upcoming', 0],
    ['free', 'upcoming', 0],
  ]);
});

test('pieces stand as they are to be practised, the longest forgotten first', () => {
  const known = (itemId: string, status: string, lastOn: string | null) => ({
    itemId,
    status,
    lastOn,
  });
  const progress = {
    next: ['gone', 'b'],
    items: [
      known('a', 'mastered', '2027-01-02'),
      known('b', 'learning', '2027-01-01'),
      known('c', 'mastered', '2026-12-01'),
      known('d', 'rusty', '2026-10-01'),
    ],
  } as unknown as RepertoireProgress;
  const rows = repertoireRows(
    ['a', 'b', 'c', 'd', 'e'].map((id) => item(id)),
    progress,
  );
  expect(rows.map(({ itemId }) => itemId).join('')).toBe('bdeca');
});

test('weeks are measured by what was planned for them', () => {
  const span = chartWeeks(TODAY);
  expect(span).toContain('2026-W53');
  const week = (name: string, figures: Partial<TrainWeek>) =>
    ({
      week: name,
      km: 0,
      sessions: 0,
      plannedKm: null,
      plannedSessions: null,
      ...figures,
    }) as TrainWeek;
  const { bars, max, hasPlan } = trainWeekBars(
    [
      week('2026-W52', { sessions: 2, plannedSessions: 3, km: 9 }),
      week('2026-W53', { km: 22, plannedKm: 20, sessions: 3 }),
      week('2027-W01', { sessions: 1 }),
    ],
    ['2026-W52', '2026-W53', '2027-W01', '2027-W02'],
  );
  expect(bars.map(({ number, metric, planned, done }) => [number, metric, planned, done])).toEqual([
    [52, 'sessions', 3, 2],
    [53, 'km', 20, 22],
    [1, 'sessions', null, 1],
    [2, 'km', null, 0],
  ]);
  expect([max, hasPlan]).toEqual([{ km: 22, sessions: 3 }, true]);
});

const at = (day: string, value: number, value2: number | null = null) => ({
  at: day,
  value,
  value2,
});

test('readings are drawn between the lowest and the highest, the target among them', () => {
  const draw = (readings: Parameters<typeof trendGeometry>[0], target = {}) =>
    trendGeometry(readings, target, 240, 48);
  expect(draw([at(TODAY, 80)])).toEqual({
    line: '120,44',
    line2: null,
    targetY: null,
    dots: [{ x: 120, y: 44, y2: null }],
  });
  expect(draw([at(TODAY, 80)], { value: 90 })).toMatchObject({ line: '120,44', targetY: 4 });
  const two = [at('2027-01-01', 140, 90), at('2027-01-02', 120, 80), at('2027-01-05', 100, 80)];
  expect(draw(two, { value: 120, value2: 60 })).toMatchObject({
    line: '4,4 62,14 236,24',
    line2: '4,29 62,34 236,34',
    targetY: 14,
  });
});
