import type { TrackRhythm } from '@dovrane/engines/goals/contract.ts';
import type { HabitProgress } from '@dovrane/engines/goals/records.ts';
import { stripDays, weeksKept, type StripDay } from '@dovrane/engines/goals/summaries/habitDays.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { dayText, joined, percentText } from './written.ts';

/** Where somebody stands now, and how regular they have been. */
export function habitLine(
  t: Translate,
  { today, week, regularity }: HabitProgress,
  weekly: boolean,
  locale: string,
): string {
  const now = () => {
    if (weekly) return t('personalGoals.tracks.habit.week', { done: week.done, n: week.expected });
    const { due, done, quota } = today;
    if (!due) return t('personalGoals.tracks.habit.restDay');
    if (quota > 1) return t('personalGoals.tracks.habit.todayCount', { done, n: quota });
    return done > 0
      ? t('personalGoals.tracks.habit.doneToday')
      : t('personalGoals.tracks.habit.dueToday');
  };
  const { done, expected } = regularity;
  return joined([
    now(),
    expected > 0 &&
      t('personalGoals.tracks.habit.regularity', { pct: percentText(done / expected, locale) }),
  ]);
}

/** The strip of days in words. */
export function habitDaysText(
  t: Translate,
  progress: HabitProgress,
  today: string,
  rhythm: TrackRhythm,
): string {
  if (rhythm.every === 'week') {
    const { kept, asked } = weeksKept(progress, today, rhythm.times);
    return asked === 0
      ? t('personalGoals.tracks.habit.weeksNone')
      : t('personalGoals.tracks.habit.weeksSummary', { kept, asked });
  }
  const kinds = stripDays(progress, today).map(({ kind }) => kind);
  return t('personalGoals.tracks.habit.daysSummary', {
    n: kinds.length,
    kept: kinds.filter((kind) => kind === 'done').length,
    asked: kinds.filter((kind) => kind !== 'rest').length,
  });
}

export function streakText(t: Translate, { streak: n, streakUnit }: HabitProgress): string {
  if (n === 0) return t('personalGoals.tracks.habit.noStreak');
  return streakUnit === 'week'
    ? t('personalGoals.tracks.habit.streakWeeks', { n })
    : t('personalGoals.tracks.habit.streakDays', { n });
}

export const stripDayText = (
  t: Translate,
  { day, kind, done }: StripDay,
  quota: number,
  locale: string,
): string =>
  t(`personalGoals.tracks.habit.day.${kind}`, { date: dayText(day, locale), done, n: quota });
