import type { FeedRow } from './feedRow.ts';
import { visibleTextOf } from './visibleText.ts';

/** A row that has nothing to show. */
export function isHiddenRow(row: FeedRow): boolean {
  if (row.kind === 'info') return row.alreadyStreamed;
  if (row.kind === 'user') return row.content.trim() === '' && !row.attachments?.length;
  if (row.kind === 'flow') {
    // Something was told of a step of which nothing else is known.
    return !(row.text || row.toolName || row.titleKind || row.skillId || row.failure);
  }
  return row.kind === 'stream' && !row.streaming && visibleTextOf(row.text).trim() === '';
}
