import { trainSettings } from '@dovrane/engines/goals/contract.ts';
import { addDays, weekAfter, weekOf } from '@dovrane/engines/goals/days.ts';
import { shareOfWeek, trainProgress } from '@dovrane/engines/goals/progress/trainProgress.ts';
import type { SpecTrack } from '@dovrane/engines/goals/programSpec.ts';
import * as v from 'valibot';
import { LEAST_POOLED } from '#lib/programs/records.ts';
import type { PooledTrack } from './pooledTrack.ts';
import { medianOf, shareOf } from './withheld.ts';

type Training = Extract<SpecTrack, { method: 'train' }>;

/** The weeks are those of the plan; each person has them from their own first day on. */
export function trainFigures(spec: Training, tracks: readonly PooledTrack[]) {
  const people = tracks.map(({ planStart, start, today, settings, logged, keys }) => {
    const { weeks } = trainProgress(v.parse(trainSettings, settings).weeks, logged, {
      today,
      since: start,
    });
    return {
      planStart,
      // Of a week that somebody begins after its Thursday, too little is left.
      first: weekOf(addDays(start, 3)),
      now: weekOf(today),
      weeks: new Map(weeks.map((week) => [week.week, week])),
      done: new Set(logged.map(({ itemId }) => keys.get(itemId ?? ''))),
    };
  });
  const weeks = spec.settings.weeks.map(({ week: planned }) => {
    const week = Number(planned);
    // Only whole weeks in which the person had something to do.
    const own = people.flatMap(({ planStart, first, now, weeks: all }) => {
      const name = weekAfter(planStart, week);
      const found = name >= first && name < now ? all.get(name) : undefined;
      const done = found && shareOfWeek(found);
      return found && done !== undefined ? { done, isSkipped: found.sessions === 0 } : [];
    });
    return {
      week,
      medianDoneShare: medianOf(own.map(({ done }) => Math.min(1, done))),
      metPlanShare: shareOf(own.map(({ done }) => done >= 1)),
      skipped: own.length < LEAST_POOLED ? 0 : own.filter(({ isSkipped }) => isSkipped).length,
    };
  });
  const most = Math.max(1, ...weeks.map(({ skipped }) => skipped));
  const [skipped, another] = weeks.filter((week) => week.skipped === most);
  return {
    sessionTypes: spec.items.map(({ key }) => ({
      itemKey: key,
      everLoggedShare: shareOf(people.map(({ done }) => done.has(key))),
    })),
    mostSkippedWeek: another ? null : (skipped?.week ?? null),
    weeks: weeks.map(({ skipped: _skipped, ...week }) => week),
  };
}
