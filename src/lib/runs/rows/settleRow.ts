import type { FeedRow } from '../rules/feedRow.ts';
import { isOpRow } from '../rules/opRows.ts';

/** A row as it stands once its run has ended: nothing in it goes on. */
export function settleRowAtRunEnd(row: FeedRow): FeedRow {
  switch (row.kind) {
    case 'flow':
      return row.live ? { ...row, live: false, brokenOff: true } : row;
    case 'subagents':
    case 'delegation':
      return row.parentLive ? { ...row, parentLive: false } : row;
    case 'transport':
    case 'pageop':
      return row.status === 'action' ? { ...row, status: 'error', verbState: 'error' } : row;
    case 'reasoning':
      return row.streaming ? { ...row, streaming: false } : row;
    default:
      if (!isOpRow(row) || row.status !== 'action') return row;
      return { ...row, status: 'trace', ...(row.live && { live: false }) };
  }
}
