/*
 * Decides from a row's own fields whether its work goes on; each kind holds that state
 * differently, and a row without such a state counts as over.
 */
import type { FeedRow } from './feedRow.ts';
import { isOpRow } from './opRows.ts';

/** What the row tells of is still going on. */
export function isRunningRow(row: FeedRow): boolean {
  switch (row.kind) {
    case 'flow':
      return row.live === true;
    case 'stream':
    case 'reasoning':
      return row.streaming;
    case 'subagents':
    case 'delegation':
      return row.parentLive;
    case 'report':
      return row.report.state === 'writing';
    default:
      return isOpRow(row) && row.status === 'action';
  }
}
