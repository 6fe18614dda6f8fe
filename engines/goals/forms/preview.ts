import * as v from 'valibot';
import { habitSettings, PLAN_WEEKS, plannedWeek } from '../contract.ts';
import { addDays, weekAfter } from '../days.ts';
import { isDue } from '../progress/habitProgress.ts';
import type { HabitProgress, TrackItem, TrainWeek } from '../records.ts';
import type { LaidOutTrack } from '../versions/layOut.ts';

// A track of a programme as those who follow it will see it, before anything is logged.

const DAYS = 28;

export const previewItemsOf = ({ items }: Pick<LaidOutTrack, 'items'>): TrackItem[] =>
  items.map(({ key: id, label, planned }, position) => ({
    id,
    ...(label !== undefined && { label }),
    deckId: null,
    deckName: null,
    planned,
    position,
  }));

export const previewWeeksOf = (track: Pick<LaidOutTrack, 'settings'>): TrainWeek[] =>
  weeksOf(track).map(({ week, km, sessions }) => ({
    week: `${week}`,
    km: 0,
    plannedKm: km || null,
    sessions: 0,
    plannedSessions: sessions || null,
    minutes: 0,
    paceSPerKm: null,
    load: 0,
  }));

/** What the weeks are about, counted from 1, the week of the first day. */
export function weekFocusesOf(
  track: Pick<LaidOutTrack, 'settings'>,
  startDay: string,
): { n: number; focus: string }[] {
  const names = Array.from({ length: PLAN_WEEKS }, (_, week) => weekAfter(startDay, week));
  return weeksOf(track).flatMap(({ week, focus }) => {
    const n = names.indexOf(`${week}`) + 1;
    return focus && n > 0 ? [{ n, focus }] : [];
  });
}

/** None for a track of another method. */
function weeksOf({ settings: { weeks } }: Pick<LaidOutTrack, 'settings'>) {
  const read = v.safeParse(v.array(plannedWeek), weeks);
  return read.success ? read.output : [];
}

export function blankHabitProgress(
  { settings }: Pick<LaidOutTrack, 'settings'>,
  day: string,
): HabitProgress {
  const { rhythm, quota = 1 } = v.is(habitSettings, settings)
    ? settings
    : { rhythm: { every: 'day' as const } };
  const due = (on: string) => rhythm.every !== 'week' && isDue({ rhythm }, on);
  return {
    method: 'habit',
    state: 'not_started',
    meter: null,
    regularity: { done: 0, expected: 0 },
    streak: 0,
    streakUnit: rhythm.every === 'week' ? 'week' : 'day',
    week: { done: 0, expected: rhythm.every === 'week' ? rhythm.times : 0 },
    today: { due: due(day), done: 0, quota },
    days: Array.from({ length: DAYS }, (_, at) => {
      const on = addDays(day, at);
      return { day: on, due: due(on), done: 0 };
    }),
  };
}
