import type { FeedRow, FlowRow } from './feedRow.ts';

/** Most rereadings are over before anybody would have read of them. */
const SHOWN_AFTER_MS = 1_000;

/** The agent reads again what was said, before it goes on. */
export function isRereading(row: FeedRow): row is FlowRow {
  return row.kind === 'flow' && row.titleKind === 'rereading';
}

export function showsRereading(row: FlowRow, now: number): boolean {
  return row.live === true && now - (row.startedAt ?? row.timestamp) >= SHOWN_AFTER_MS;
}
