import type { FeedRow, RowOf } from './feedRow.ts';

export type SpokenRow = RowOf<'user' | 'stream' | 'assistant' | 'info'>;

const SPOKEN: ReadonlySet<string> = new Set<SpokenRow['kind']>([
  'user',
  'stream',
  'assistant',
  'info',
]);

/** The row holds words that somebody said; every other one tells what was done. */
export function isSpokenRow(row: FeedRow): row is SpokenRow {
  return SPOKEN.has(row.kind);
}
