import type { ActivityItem } from './records.ts';

/** What concerns the cards of a person, in the order of the list. */
export const firstRevisionOrWatch = (items: readonly ActivityItem[], n = 2): ActivityItem[] =>
  items.filter(({ kind }) => kind === 'revision' || kind === 'watch').slice(0, n);
