import type { FeedRow } from '../rules/feedRow.ts';
import { isOpRow } from '../rules/opRows.ts';
import { isRunningRow } from '../rules/runningRow.ts';
import { durationText } from '../sentences/durationText.ts';

/** What was over soon says nothing by its time. */
export const TOLD_FROM_MS = 2_000;

/** How long a finished step or call took, as it is written; undefined while it goes on. */
export function rowTime(row: FeedRow): string | undefined {
  if (isRunningRow(row)) return undefined;
  const end = row.kind === 'flow' || isOpRow(row) ? row.completedAt : undefined;
  const start = (row.kind === 'flow' && row.startedAt) || row.timestamp;
  return end === undefined || end - start < TOLD_FROM_MS ? undefined : durationText(end - start);
}
