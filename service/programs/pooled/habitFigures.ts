import { DEFAULT_REGULARITY, habitSettings, habitTarget } from '@dovrane/engines/goals/contract.ts';
import { addDays } from '@dovrane/engines/goals/days.ts';
import { isDue } from '@dovrane/engines/goals/progress/habitProgress.ts';
import * as v from 'valibot';
import { progressOf } from '../../goals/progressOf.ts';
import { byWeek, type PooledTrack } from './pooledTrack.ts';
import { medianOf, shareOf } from './withheld.ts';

/** Each is held against the rhythm of their own. */
export function habitFigures(tracks: readonly PooledTrack[]) {
  const people = tracks.map((track) => {
    const { start, today, settings, target, logged, deadline } = track;
    const counts = new Map<string, number>();
    for (const { day, measures } of logged)
      counts.set(day, (counts.get(day) ?? 0) + (measures.value ?? 1));
    const habit = v.parse(habitSettings, settings);
    const wanted = v.parse(v.optional(habitTarget), target)?.regularity ?? DEFAULT_REGULARITY;
    const { state } = progressOf(track, logged, [], { today, since: start, deadline });
    return { start, today, habit, wanted, isKept: isKeptBy(counts, habit.quota), state };
  });
  return {
    onTrackShare: shareOf(people.map(({ state }) => state === 'on_track')),
    weeks: byWeek(people).map(({ week, people: over }) => {
      const regular = over.map(({ start, habit, isKept, wanted }) => {
        const days = Array.from({ length: 7 }, (_, at) => addDays(start, week * 7 + at));
        const due = days.filter((day) => isDue(habit, day));
        const expected = habit.rhythm.every === 'week' ? habit.rhythm.times : due.length;
        const regularity = Math.min(1, due.filter(isKept).length / expected);
        return { regularity, isAtTarget: regularity >= wanted };
      });
      return {
        week,
        medianRegularity: medianOf(regular.map(({ regularity }) => regularity)),
        atTargetShare: shareOf(regular.map(({ isAtTarget }) => isAtTarget)),
      };
    }),
  };
}

const isKeptBy =
  (counts: ReadonlyMap<string, number>, quota = 1) =>
  (day: string) =>
    (counts.get(day) ?? 0) >= quota;
