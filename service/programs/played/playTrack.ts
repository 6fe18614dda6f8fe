import { habitSettings, measureSettings, trainSettings } from '@dovrane/engines/goals/contract.ts';
import { addDays, weekOf } from '@dovrane/engines/goals/days.ts';
import { isDue } from '@dovrane/engines/goals/progress/habitProgress.ts';
import type { GoalTrack } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import type { entryBody } from '../../goals/entries.ts';

type Entry = Pick<v.InferOutput<typeof entryBody>, 'itemId' | 'measures'>;

/** Somebody who is played: how likely they do what a day asks, and their luck on that day, both from 0 to 1. */
export interface Pupil {
  diligence: number;
  luck(...of: (string | number)[]): number;
}

/** What such a person logs for a track on a day. Cards are answered with all others that they revise. */
export function playTrack(track: GoalTrack, day: string, { diligence, luck }: Pupil): Entry[] {
  const { name, settings, items, progress } = track;
  const does = luck(name, day) < diligence;
  switch (track.method) {
    case 'habit': {
      const habit = v.parse(habitSettings, settings);
      return does && isDue(habit, day) ? [{ measures: { value: habit.quota ?? 1 } }] : [];
    }
    case 'measure': {
      const { unit, better } = v.parse(measureSettings, settings);
      // About twice a week.
      if (luck(name, 'reads', day) > diligence / 3) return [];
      const last = progress?.method === 'measure' ? progress.last : null;
      const step = (better === 'up' ? 1 : -1) * (luck(name, 'step', day) - 0.3);
      const next = (value: number) => Math.max(1, Math.round((value + step) * 10) / 10);
      const value = next(last?.value ?? 70);
      return [{ measures: unit === 'mmHg' ? { value: value + 55, value2: value } : { value } }];
    }
    case 'milestones': {
      const reached = progress?.method === 'milestones' ? progress.items : [];
      const next = reached.find(
        ({ due, reachedOn }) => reachedOn === null && due <= addDays(day, 2),
      );
      return next && does ? [{ itemId: next.itemId, measures: {} }] : [];
    }
    case 'repertoire': {
      const [piece] = progress?.method === 'repertoire' ? progress.next : [];
      const outcome = luck(name, 'knows', day) < 0.4 + diligence / 2 ? 'ok' : 'failed';
      return piece !== undefined && does ? [{ itemId: piece, measures: { outcome } }] : [];
    }
    case 'train': {
      const week = v
        .parse(trainSettings, settings)
        .weeks.find((one) => one.week === weekOf(day)) ?? { km: 0, sessions: 2 };
      const sessions = Math.max(1, week.sessions);
      if (luck(name, day) > (diligence * sessions * 1.2) / 7) return [];
      const km = (week.km || 4 * sessions) / sessions;
      const distanceM = Math.round(km * (800 + 400 * luck(name, 'far', day)));
      const kind = items[Math.floor(luck(name, 'kind', day) * items.length)];
      const effort = 4 + Math.floor(5 * luck(name, 'hard', day));
      const measures = { distanceM, durationS: Math.round(distanceM * 0.4), effort };
      return [{ ...(kind && { itemId: kind.id }), measures }];
    }
    case 'memorize':
      return [];
  }
}
