import { dayNumber } from '@dovrane/engines/goals/days.ts';
import type { Logged } from '@dovrane/engines/goals/progress/logged.ts';
import type { GoalTrack } from '@dovrane/engines/goals/records.ts';

/** What one person has made of a track. */
export interface PooledTrack extends Pick<
  GoalTrack,
  'id' | 'goalId' | 'name' | 'method' | 'settings' | 'target' | 'items'
> {
  accountId: string;
  /** Under which the programme knows its items, by their ids. */
  keys: ReadonlyMap<string, string | null>;
  /** The day from which the days of the plan count. */
  planStart: string;
  /** The day on which the person began: who joins a session late has missed nothing. */
  start: string;
  /** Today where they are, or the day on which they left. */
  today: string;
  deadline: string | null;
  logged: readonly Logged[];
}

/** How many weeks somebody has behind them. */
export const weeksSince = ({ start, today }: Pick<PooledTrack, 'start' | 'today'>): number =>
  Math.max(0, Math.floor((dayNumber(today) - dayNumber(start)) / 7));

/** Each week that is over for somebody, with those for whom it is. */
export const byWeek = <Person extends Pick<PooledTrack, 'start' | 'today'>>(
  people: readonly Person[],
): { week: number; people: Person[] }[] => {
  const weeks = people.map((person) => ({ person, over: weeksSince(person) }));
  const most = weeks.reduce((longest, { over }) => Math.max(longest, over), 0);
  return Array.from({ length: most }, (_, week) => ({
    week,
    people: weeks.flatMap(({ person, over }) => (over > week ? person : [])),
  }));
};
