import { trackRhythm, trainSettings, type TrackRhythm } from '@dovrane/engines/goals/contract.ts';
import { weekdayOf, weekOf } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';

/** On which weekdays somebody is reminded who wants to do something so many times a week. */
const SPREAD: readonly (readonly number[])[] = [
  [],
  [1],
  [1, 4],
  [1, 3, 5],
  [1, 2, 4, 5],
  [1, 2, 3, 4, 5],
  [1, 2, 3, 4, 5, 6],
  [1, 2, 3, 4, 5, 6, 7],
];

const withRhythm = v.object({ rhythm: trackRhythm });

/** Of a habit, or of the reminders of any other track. */
export const rhythmOf = ({ settings }: Pick<GoalTrack, 'settings'>): TrackRhythm | undefined => {
  const read = v.safeParse(withRhythm, settings);
  return read.success ? read.output.rhythm : undefined;
};

/** How often somebody is reminded of a training without a plan. */
export const FREE_SESSIONS = 3;

/** When a track reminds, as of that day: by its rhythm, a training by the sessions that its plan has in that week. */
export function remindersOf(
  track: Pick<GoalTrack, 'method' | 'settings' | 'reminds'>,
  today: string,
): TrackRhythm | undefined {
  if (track.reminds === false) return undefined;
  if (track.method !== 'train') return rhythmOf(track);
  if (!track.reminds) return undefined;
  const { weeks } = v.parse(trainSettings, track.settings);
  const planned = weeks.find(({ week }) => week === weekOf(today))?.sessions ?? 0;
  const times = weeks.length === 0 ? FREE_SESSIONS : Math.min(7, planned);
  return times > 0 ? { every: 'week', times } : undefined;
}

export const timesAWeek = (rhythm: TrackRhythm): number =>
  rhythm.every === 'day' ? 7 : rhythm.every === 'week' ? rhythm.times : rhythm.days.length;

const weekdaysOf = (rhythm: TrackRhythm): readonly number[] => {
  switch (rhythm.every) {
    case 'day':
      return SPREAD[7] ?? [];
    case 'week':
      return SPREAD[rhythm.times] ?? [];
    case 'days':
      return rhythm.days;
  }
};

/** Whether a rhythm reminds on that day. */
export const fallsOn = (rhythm: TrackRhythm | undefined, day: string): boolean =>
  rhythm !== undefined && weekdaysOf(rhythm).includes(weekdayOf(day));

/** At eight in the morning, as a cron rule. */
export const reminderRule = (rhythm: TrackRhythm): string =>
  `0 8 * * ${weekdaysOf(rhythm)
    .map((day) => day % 7)
    .toSorted((one, other) => one - other)
    .join(',')}`;
