import type { FeedRow } from './feedRow.ts';
import { isRunningRow } from './runningRow.ts';

/** Whether a live row knows more than the stored row under its key, and takes its place. */
export function replacesStored(live: FeedRow, stored: FeedRow): boolean {
  if (isWritten(live) && isWritten(stored)) {
    return live.streaming && live.text.length > stored.text.length;
  }
  const later = (live.changedAt ?? 0) - (stored.changedAt ?? 0);
  if (later !== 0) return later > 0;
  // Both ends of a short step may fall on the same millisecond.
  return isRunningRow(stored) && !isRunningRow(live);
}

function isWritten(row: FeedRow) {
  return row.kind === 'stream' || row.kind === 'reasoning';
}
