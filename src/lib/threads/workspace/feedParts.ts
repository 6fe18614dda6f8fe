import type { DrawEntry } from '#lib/runs/folding/drawPlan.ts';

/** A stretch of a feed. The list of entries stays the same one for as long as its entries do. */
export interface FeedPart {
  /** When it begins, in epoch milliseconds; later parts keep theirs while earlier ones are read. */
  from: number;
  entries: readonly DrawEntry[];
}

/** Divides a feed where it was read in parts; `seams` are the times at which they begin, in order. */
export function feedParts(
  entries: readonly DrawEntry[],
  seams: readonly number[],
  before: readonly FeedPart[],
): FeedPart[] {
  const lists = seams.map((from): { from: number; entries: DrawEntry[] } => ({
    from,
    entries: [],
  }));
  let part = 0;
  for (const entry of entries) {
    while (entry.msg.timestamp >= (seams[part + 1] ?? Infinity)) part += 1;
    lists[part]?.entries.push(entry);
  }
  return lists.map((list) => {
    const known = before.find(({ from }) => from === list.from);
    const isSame =
      known?.entries.length === list.entries.length &&
      known.entries.every((entry, at) => entry === list.entries[at]);
    return isSame ? known : list;
  });
}
