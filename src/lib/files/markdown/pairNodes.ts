import type { Node } from '@tiptap/pm/model';
import { alignSame, type Pairs } from './alignSame.ts';

export const isSameNode = (one: Node, other: Node) => one === other || one.eq(other);

/**
 * Pairs nodes with what became of them: first those that are the same, then, between these, those that were changed. Who
 * has no partner is gone, or new.
 */
export function pairNodes(before: readonly Node[], after: readonly Node[]): Pairs {
  const same = alignSame(before, after, isSameNode);
  const pairs: Pairs = [];
  let [b, a] = [0, 0];
  for (const [nextB, nextA] of [...same, [before.length, after.length] as const]) {
    const gone = before.slice(b, nextB);
    const come = after.slice(a, nextA);
    const changed =
      gone.length === come.length
        ? gone.map((_, at) => [at, at] as const)
        : alignSame(gone, come, isAlike);
    pairs.push(...changed.map(([i, j]) => [b + i, a + j] as const));
    if (nextB < before.length) pairs.push([nextB, nextA]);
    [b, a] = [nextB + 1, nextA + 1];
  }
  return pairs;
}

/** Begins and ends with the same words, for the most part. */
function isAlike(one: Node, other: Node): boolean {
  if (one.type !== other.type) return false;
  const [was, is] = [one.textContent, other.textContent];
  const most = Math.min(was.length, is.length);
  let same = 0;
  while (same < most && was[same] === is[same]) same += 1;
  for (let end = 1; same < most && was.at(-end) === is.at(-end); end += 1) same += 1;
  return same * 2 >= most;
}
