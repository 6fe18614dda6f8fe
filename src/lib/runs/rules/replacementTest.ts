import type { FeedRow } from './feedRow.ts';
import { isRunningRow } from './runningRow.ts';

/**
 * Whether a live row knows more than the stored row under its key, and takes its place. Stored rows
 * hold all events, also those that were only heard; what they may lack is the newest text, and that
 * the run is over.
 */
export function replacesStored(live: FeedRow, stored: FeedRow): boolean {
  if (isWritten(live) && isWritten(stored)) {
    return live.streaming && live.text.length > stored.text.length;
  }
  return isRunningRow(stored) && !isRunningRow(live);
}

function isWritten(row: FeedRow) {
  return row.kind === 'stream' || row.kind === 'reasoning';
}
