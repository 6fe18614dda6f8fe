import type { TrackRhythm } from '../contract.ts';

export const RHYTHM_KINDS = ['day', 'week', 'days'] as const satisfies TrackRhythm['every'][];
export const WEEKDAYS = [1, 2, 3, 4, 5, 6, 7] as const;

/** Another kind can be looked at without losing what was chosen for the first. */
export interface RhythmForm {
  kind: TrackRhythm['every'];
  times: number;
  days: number[];
}

type Usual = Pick<RhythmForm, 'kind' | 'times'>;

export const rhythmFormOf = (rhythm: TrackRhythm | undefined, usual: Usual): RhythmForm => ({
  kind: rhythm?.every ?? usual.kind,
  times: rhythm?.every === 'week' ? rhythm.times : usual.times,
  days: rhythm?.every === 'days' ? [...rhythm.days] : [],
});

/** Null while no weekday is chosen. */
export function rhythmOf({ kind, times, days }: RhythmForm): TrackRhythm | null {
  if (kind === 'day') return { every: 'day' };
  if (kind === 'week') return { every: 'week', times };
  return days.length > 0 ? { every: 'days', days: [...days] } : null;
}
