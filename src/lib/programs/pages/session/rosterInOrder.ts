import type { EnrolmentStatus, RosterEntry } from '../../records.ts';

const RANKS: readonly EnrolmentStatus[] = ['active', 'invited', 'left', 'declined'];

/** First those who take part, each of them by name. */
export const rosterInOrder = (roster: readonly RosterEntry[]): RosterEntry[] =>
  roster.toSorted(
    (one, other) =>
      RANKS.indexOf(one.status) - RANKS.indexOf(other.status) || one.name.localeCompare(other.name),
  );
