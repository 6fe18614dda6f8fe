import type { TrackEntry } from '../records.ts';

/** An entry as progress is counted from it: on a day of the person's own calendar. */
export interface Logged extends Pick<TrackEntry, 'measures' | 'effort' | 'itemId'> {
  day: string;
}

/** What is asked of every method: nothing here knows the time but by `today`. */
export interface AsOf {
  today: string;
  /** The day on which the track was made. */
  since: string;
  deadline?: string | null;
}

export const sum = (numbers: Iterable<number>): number => {
  let total = 0;
  for (const number of numbers) total += number;
  return total;
};
