import type { DrawEntry } from '#lib/runs/drawPlan.ts';

/** A stretch of a feed. The list of entries stays the same one for as long as its entries do. */
export interface FeedPart {
  /** When it begins, in epoch milliseconds; later parts keep theirs while earlier ones are read. */
  from: number;
  entries: readonly DrawEntry[];
}

/** So many rows are drawn at most in one part: a long run, too, is only there where somebody looks. */
const MOST_ROWS = 60;

/**
 * Divides a feed where it was read in parts, and where a part grows long; `seams` are the times at
 * which it was read, in order. What was divided `before` stays so.
 */
export function feedParts(
  entries: readonly DrawEntry[],
  seams: readonly number[],
  before: readonly FeedPart[],
): FeedPart[] {
  const [first = 0] = seams;
  const known = new Map(before.map((part) => [part.from, part]));
  const cuts = [...new Set([...seams, ...known.keys()])].filter((from) => from > first);
  cuts.sort((one, other) => one - other);

  let part: { from: number; entries: DrawEntry[] } = { from: first, entries: [] };
  const parts = [part];
  let rows = 0;
  let last = -Infinity;
  for (const entry of entries) {
    const at = entry.msg.timestamp;
    let from: number | undefined;
    while (at >= (cuts[0] ?? Infinity)) from = cuts.shift();
    const mayGrow = known.has(part.from) && cuts.length > 0;
    // What happened at one moment stays together, so that each part has a time of its own.
    const isLater = at > Math.max(last, part.from);
    if (from === undefined && rows >= MOST_ROWS && isLater && !mayGrow) from = at;
    if (from !== undefined) {
      part = { from, entries: [] };
      parts.push(part);
      rows = 0;
    }
    part.entries.push(entry);
    rows += Number(entry.draw !== 'none');
    last = at;
  }
  return parts.map((one) => {
    const same = known.get(one.from);
    const isSame =
      same?.entries.length === one.entries.length &&
      same.entries.every((entry, index) => entry === one.entries[index]);
    return isSame ? same : one;
  });
}
