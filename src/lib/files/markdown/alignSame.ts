/** Which places of two lists belong together, in the order of both. */
export type Pairs = (readonly [before: number, after: number])[];

/** Of lists with more differences only the beginning is paired: they have little in common. */
const MOST_DIFFERENCES = 2000;

/** Pairs as many equal members as stand in both lists in the same order (the algorithm of Myers). */
export function alignSame<Member>(
  before: readonly Member[],
  after: readonly Member[],
  isSame: (one: Member, other: Member) => boolean = Object.is,
): Pairs {
  const same = (b: number, a: number) => {
    const [one, other] = [before[b], after[a]];
    return one !== undefined && other !== undefined && isSame(one, other);
  };
  const most = Math.min(MOST_DIFFERENCES, before.length + after.length);
  /** How far one gets in `before`, by how far one is ahead there of the place in `after`. */
  const reached = new Int32Array(2 * most + 3);
  /** The same before each further difference, for the way back. */
  const steps: Int32Array[] = [];
  let end: readonly [number, number] | undefined;
  for (let differences = 0; !end && differences <= most; differences += 1) {
    steps.push(reached.slice(most - differences, most + differences + 3));
    for (let ahead = -differences; !end && ahead <= differences; ahead += 2) {
      let b = comesFrom(reached, most + 1, ahead, differences).next;
      while (same(b, b - ahead)) b += 1;
      reached[most + 1 + ahead] = b;
      if (b >= before.length && b - ahead >= after.length) end = [b, b - ahead];
    }
  }
  if (end) return wayBack(steps, end);
  let start = 0;
  while (same(start, start)) start += 1;
  return Array.from({ length: start }, (_, at) => [at, at]);
}

/** A difference is a member that went, or one that came: whichever leads further. */
function comesFrom(reached: Int32Array, middle: number, ahead: number, differences: number) {
  const [went, came] = [reached[middle + ahead - 1] ?? 0, reached[middle + ahead + 1] ?? 0];
  const isNew = ahead === -differences || (ahead !== differences && went < came);
  return isNew
    ? { ahead: ahead + 1, b: came, next: came }
    : { ahead: ahead - 1, b: went, next: went + 1 };
}

function wayBack(steps: readonly Int32Array[], [b, a]: readonly [number, number]): Pairs {
  const pairs: Pairs = [];
  for (const [differences, reached] of [...steps.entries()].toReversed()) {
    const from = comesFrom(reached, differences + 1, b - a, differences);
    while (b > from.b && a > from.b - from.ahead) pairs.push([(b -= 1), (a -= 1)]);
    [b, a] = [from.b, from.b - from.ahead];
  }
  return pairs.toReversed();
}
