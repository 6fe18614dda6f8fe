import type { FeedRow } from './feedRow.ts';
import { isHiddenRow } from './hiddenRow.ts';
import { isRereading } from './rereading.ts';

/** A row that stands between the steps of a group without ending it: thoughts, and what nobody sees. */
export function isNeutralRow(row: FeedRow): boolean {
  return (
    row.kind === 'reasoning' ||
    row.kind === 'memory' ||
    row.kind === 'chip' ||
    (row.kind === 'flow' && row.titleKind === 'thinking') ||
    isRereading(row) ||
    isHiddenRow(row)
  );
}
