/** Which places of two lists belong together, in the order of both. */
export type Pairs = (readonly [before: number, after: number])[];

/** Beyond so many pairs to look at, only what both lists begin and end with is found. */
const MOST_PAIRS = 4_000_000;

/** Pairs as many equal members as stand in both lists in the same order. */
export function alignSame<Member>(
  before: readonly Member[],
  after: readonly Member[],
  isSame: (one: Member, other: Member) => boolean = Object.is,
): Pairs {
  const same = (i: number, j: number) => {
    const [one, other] = [before[i], after[j]];
    return one !== undefined && other !== undefined && isSame(one, other);
  };
  const most = Math.min(before.length, after.length);
  let start = 0;
  while (start < most && same(start, start)) start += 1;
  let end = 0;
  while (end < most - start && same(before.length - 1 - end, after.length - 1 - end)) end += 1;

  const pairs: Pairs = [];
  for (let at = 0; at < start; at += 1) pairs.push([at, at]);
  const rows = before.length - start - end;
  const columns = after.length - start - end;
  pairs.push(...between(rows, columns, (i, j) => same(start + i, start + j)).map(shifted(start)));
  for (let at = end; at > 0; at -= 1) pairs.push([before.length - at, after.length - at]);
  return pairs;
}

const shifted =
  (by: number) =>
  ([i, j]: readonly [number, number]) =>
    [i + by, j + by] as const;

/** The longest common part, by the lengths of those that begin at each pair of places. */
function between(rows: number, columns: number, same: (i: number, j: number) => boolean): Pairs {
  if (rows === 0 || columns === 0 || rows * columns > MOST_PAIRS) return [];
  const width = columns + 1;
  const lengths = new Uint32Array((rows + 1) * width);
  const at = (i: number, j: number) => lengths[i * width + j] ?? 0;
  for (let i = rows - 1; i >= 0; i -= 1) {
    for (let j = columns - 1; j >= 0; j -= 1) {
      lengths[i * width + j] = same(i, j)
        ? at(i + 1, j + 1) + 1
        : Math.max(at(i + 1, j), at(i, j + 1));
    }
  }
  const pairs: Pairs = [];
  for (let i = 0, j = 0; i < rows && j < columns;) {
    if (same(i, j)) pairs.push([i++, j++]);
    else if (at(i + 1, j) >= at(i, j + 1)) i += 1;
    else j += 1;
  }
  return pairs;
}
