import type { FeedRow, OpRow } from './feedRow.ts';
import type { OpKind } from './opCard.ts';

const KINDS: Readonly<Record<OpKind, true>> = {
  fileop: true,
  shellop: true,
  matchop: true,
  todoop: true,
  imageop: true,
  transport: true,
  pageop: true,
  site: true,
  questionop: true,
};

/** The row is a call of a tool with a card of its own. */
export function isOpRow(row: FeedRow): row is OpRow {
  return Object.hasOwn(KINDS, row.kind);
}
