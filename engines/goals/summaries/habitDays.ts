import { addDays, mondayOf, weekdayOf } from '../days.ts';
import type { HabitProgress } from '../records.ts';

/** "open" is a day that still asks for it, "free" one of a habit that only counts the times of a week. */
export type DayKind = 'done' | 'partly' | 'missed' | 'open' | 'rest';
export interface StripDay {
  day: string;
  kind: DayKind;
  done: number;
}

export const stripDays = (
  { days, streakUnit, today: { quota } }: HabitProgress,
  today: string,
): StripDay[] =>
  days.map(({ day, due, done }) => {
    const asks = due && streakUnit === 'day';
    const kind = () => {
      if (done >= quota) return 'done';
      if (done > 0) return 'partly';
      if (!asks) return 'rest';
      return day < today ? 'missed' : 'open';
    };
    return { day, done, kind: kind() };
  });

/** Of the weeks of a habit that is kept so many times a week. This one counts only once it is kept. */
export function weeksKept(
  { days }: HabitProgress,
  today: string,
  times: number,
): { kept: number; asked: number } {
  const known = new Map(days.map((day) => [day.day, day]));
  const first = days[0]?.day ?? today;
  const current = mondayOf(today);
  let [kept, asked] = [0, 0];
  for (let monday = current; monday >= first; monday = addDays(monday, -7)) {
    const week = [0, 1, 2, 3, 4, 5, 6].flatMap((at) => known.get(addDays(monday, at)) ?? []);
    const ahead = monday === current ? 7 - weekdayOf(today) : 0;
    const wanted = Math.min(times, week.filter(({ due }) => due).length + ahead);
    if (wanted === 0) continue;
    const isKept = week.reduce((sum, { done }) => sum + done, 0) >= wanted;
    if (isKept) kept += 1;
    if (isKept || monday !== current) asked += 1;
  }
  return { kept, asked };
}
