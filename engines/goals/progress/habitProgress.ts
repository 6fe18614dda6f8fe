import { DEFAULT_REGULARITY, type HabitSettings } from '../contract.ts';
import { addDays, dayNumber, mondayOf, weekdayOf } from '../days.ts';
import type { HabitProgress } from '../records.ts';
import { sum, type AsOf, type Logged } from './logged.ts';

/** So far back one looks. */
const LOOK_BACK = 28;

/** Whether a day asks for the habit. Of one that is kept so many times a week, every day does. */
export const isDue = ({ rhythm }: HabitSettings, day: string): boolean =>
  rhythm.every !== 'days' || rhythm.days.includes(weekdayOf(day));

/** Today counts only once it is kept, so it never breaks a streak. */
export function habitProgress(
  settings: HabitSettings,
  target: { regularity?: number } | undefined,
  entries: readonly Logged[],
  { today, since }: AsOf,
): HabitProgress {
  const { rhythm, quota = 1 } = settings;
  const counts = new Map<string, number>();
  for (const { day, measures } of entries)
    counts.set(day, (counts.get(day) ?? 0) + (measures.value ?? 1));
  const doneOn = (day: string) => counts.get(day) ?? 0;
  const isKept = (day: string) => doneOn(day) >= quota;

  const first = entries.reduce((earliest, { day }) => (day < earliest ? day : earliest), since);
  const days = daysBetween(addDays(today, 1 - LOOK_BACK), today).map((day) => ({
    day,
    due: day >= first && isDue(settings, day),
    done: doneOn(day),
  }));
  const thisWeek = daysBetween(mondayOf(today), today).filter(isKept).length;
  const times = rhythm.every === 'week' ? rhythm.times : undefined;

  const regularity = times
    ? weeklyRegularity(times, isKept, { today, first })
    : regularityOf(
        days.filter(({ day, due }) => due && (day !== today || isKept(day))),
        isKept,
      );
  const wanted = target?.regularity ?? DEFAULT_REGULARITY;
  const meter = regularity.expected > 0 ? regularity.done / regularity.expected : null;
  return {
    method: 'habit',
    state: entries.length === 0 ? 'not_started' : (meter ?? 1) >= wanted ? 'on_track' : 'behind',
    meter,
    today: {
      due: isDue(settings, today) && (times === undefined || thisWeek < times || isKept(today)),
      done: doneOn(today),
      quota,
    },
    week: {
      done: thisWeek,
      expected:
        times ??
        sum(
          daysBetween(mondayOf(today), addDays(mondayOf(today), 6)).map((day) =>
            Number(isDue(settings, day)),
          ),
        ),
    },
    regularity,
    streak: times ? weeksInARow(times, isKept, today) : daysInARow(settings, isKept, today, first),
    streakUnit: times ? 'week' : 'day',
    days,
  };
}

const daysBetween = (from: string, to: string): string[] =>
  Array.from({ length: Math.max(0, dayNumber(to) - dayNumber(from) + 1) }, (_, at) =>
    addDays(from, at),
  );

const regularityOf = (due: readonly { day: string }[], isKept: (day: string) => boolean) => ({
  done: due.filter(({ day }) => isKept(day)).length,
  expected: due.length,
});

const keptInWeek = (monday: string, isKept: (day: string) => boolean) =>
  daysBetween(monday, addDays(monday, 6)).filter(isKept).length;

/** Whole weeks, and this one as far as it goes. The first one asks for no more days than it had left. */
function weeklyRegularity(
  times: number,
  isKept: (day: string) => boolean,
  { today, first }: { today: string; first: string },
) {
  const monday = mondayOf(today);
  const thisWeek = Math.min(times, keptInWeek(monday, isKept));
  let [done, expected] = [thisWeek, thisWeek];
  for (let back = 1; back < LOOK_BACK / 7 + 1; back += 1) {
    const week = addDays(monday, -7 * back);
    if (addDays(week, 6) < first) break;
    done += Math.min(times, keptInWeek(week, isKept));
    const possible = daysBetween(week < first ? first : week, addDays(week, 6)).length;
    expected += Math.min(times, possible);
  }
  return { done, expected };
}

function weeksInARow(times: number, isKept: (day: string) => boolean, today: string): number {
  const monday = mondayOf(today);
  let streak = keptInWeek(monday, isKept) >= times ? 1 : 0;
  for (let back = 1; keptInWeek(addDays(monday, -7 * back), isKept) >= times; back += 1)
    streak += 1;
  return streak;
}

function daysInARow(
  settings: HabitSettings,
  isKept: (day: string) => boolean,
  today: string,
  first: string,
): number {
  let streak = isKept(today) ? 1 : 0;
  for (let day = addDays(today, -1); day >= first; day = addDays(day, -1)) {
    if (!isDue(settings, day)) continue;
    if (!isKept(day)) break;
    streak += 1;
  }
  return streak;
}
