import { stepKey } from './feedKey.ts';
import type { FeedRow } from './feedRow.ts';
import { isOpRow } from './opRows.ts';

/** The keys of the rows that others make needless: a call's card says more than the line of its step. */
export function supersededKeysOf(rows: Iterable<FeedRow>): Set<string> {
  const keys = new Set<string>();
  for (const row of rows) if (isOpRow(row)) keys.add(stepKey(row.id));
  return keys;
}
