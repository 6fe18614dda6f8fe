import { stepKey } from './feedKey.ts';
import type { FeedRow } from './feedRow.ts';
import { isOpRow } from './opRows.ts';

/** The key of the row that a row makes needless: a call's card says more than the line of its step. */
export function supersededKeyOf(row: FeedRow): string | undefined {
  return isOpRow(row) ? stepKey(row.id) : undefined;
}

/** The keys that any of the rows make needless. */
export function supersededKeysOf(rows: Iterable<FeedRow>): Set<string> {
  const keys = new Set<string>();
  for (const row of rows) {
    const key = supersededKeyOf(row);
    if (key !== undefined) keys.add(key);
  }
  return keys;
}
