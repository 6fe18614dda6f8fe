import { PLAN_WEEKS, type HabitSettings } from '../contract.ts';
import { addDays, weekAfter } from '../days.ts';
import { isDue } from '../progress/habitProgress.ts';
import type { SpecTrack } from '../programSpec.ts';
import type { HabitProgress, TrackItem, TrainWeek } from '../records.ts';

// A track of a programme as those who follow it will see it, before anything is logged.

const DAYS = 28;

export function previewItemsOf(track: SpecTrack): TrackItem[] {
  const items = 'items' in track ? track.items : [];
  return items.map((item, position) => ({
    id: item.key,
    ...('label' in item && { label: item.label }),
    deckId: null,
    deckName: null,
    planned: ('planned' in item && item.planned) || {},
    position,
  }));
}

export const previewWeeksOf = (track: SpecTrack): TrainWeek[] =>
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
export function weekFocusesOf(track: SpecTrack, startDay: string): { n: number; focus: string }[] {
  const names = Array.from({ length: PLAN_WEEKS }, (_, week) => weekAfter(startDay, week));
  return weeksOf(track).flatMap(({ week, focus }) => {
    const n = names.indexOf(`${week}`) + 1;
    return focus && n > 0 ? [{ n, focus }] : [];
  });
}

const weeksOf = (track: SpecTrack) => (track.method === 'train' ? track.settings.weeks : []);

export function blankHabitProgress(
  { settings }: { settings: Partial<HabitSettings> },
  day: string,
): HabitProgress {
  const { rhythm = { every: 'day' }, quota = 1 } = settings;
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
