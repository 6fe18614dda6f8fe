import type { GoalArea } from '@dovrane/engines/goals/contract.ts';
import type { HabitProgress, PersonalGoal } from '@dovrane/engines/goals/records.ts';
import type { DayItem } from '../channels.ts';
import { isLeft } from '../todayDue.ts';

export interface RingOfGoal {
  goalId: string;
  title: string;
  category: GoalArea;
  /** From 0 to 1; null while nothing is measured. */
  value: number | null;
  /** Of today, and what is late. */
  asked: number;
  done: number;
  streak: Pick<HabitProgress, 'streak' | 'streakUnit'> | null;
}

const MOST = 4;

export function goalRingsOf(
  goals: readonly PersonalGoal[],
  items: readonly DayItem[],
  most = MOST,
): RingOfGoal[] {
  return goals.slice(0, most).map(({ id, title, category, tracks = [] }) => {
    const meters = tracks.map(({ progress }) => progress?.meter ?? NaN).filter(Number.isFinite);
    const ids = new Set(tracks.map((track) => track.id));
    const own = items.filter(({ goalId, trackId = '' }) =>
      goalId === undefined ? ids.has(trackId) : goalId === id,
    );
    const done = own.filter(({ when }) => when === 'done').length;
    const streaks = tracks.flatMap(({ progress }) =>
      progress?.method === 'habit' && progress.streak > 1 ? progress : [],
    );
    return {
      goalId: id,
      title,
      category,
      value: meters.length === 0 ? null : meters.reduce((sum, one) => sum + one, 0) / meters.length,
      asked: own.filter(isLeft).length + done,
      done,
      streak: streaks.toSorted((one, other) => other.streak - one.streak)[0] ?? null,
    };
  });
}
