import type { FeedRow } from '../rules/feedRow.ts';

/** The rows of one thread, for whoever makes and changes them. */
export interface FeedAccessor {
  get(feedKey: string): FeedRow | undefined;
  /** Puts the row under its feed key. */
  upsert(row: FeedRow): void;
  remove(feedKey: string): void;
}
