import type { FeedRow } from './feedRow.ts';

/** Calls that say more together than one by one. */
export type ToolGroup = 'timetables' | 'page';

export function toolGroupOf(row: FeedRow): ToolGroup | undefined {
  if (row.kind === 'transport') return 'timetables';
  return row.kind === 'pageop' ? 'page' : undefined;
}
