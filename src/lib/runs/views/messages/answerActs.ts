import type { FeedRow } from '../../rules/feedRow.ts';
import { visibleTextOf } from '../../rules/visibleText.ts';

/** Below an answer stands a line of what can be done with it. */
export function hasActs(row: FeedRow): boolean {
  return (
    row.kind === 'assistant' && row.variant === 'result' && visibleTextOf(row.content).trim() !== ''
  );
}
