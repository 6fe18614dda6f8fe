import type { FeedRow } from '../feedRow.ts';

/** By time; what falls on one moment goes question, work, answer. */
export function compareRows(one: FeedRow, other: FeedRow): number {
  return one.timestamp - other.timestamp || rankOf(one) - rankOf(other);
}

function rankOf({ kind }: FeedRow): number {
  if (kind === 'user') return 0;
  if (kind === 'stream') return 2;
  return kind === 'assistant' ? 3 : 1;
}
