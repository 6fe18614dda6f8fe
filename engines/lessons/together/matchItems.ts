import { changesOf } from '../../together/changesOf.ts';
import { recordIn } from '../kinds/members.ts';
import { keyOf } from './flow.ts';

/**
 * Which item of a list each item of the changed list is, by its place there: the one with the same id, or else the one that says
 * the same, or that stood where this one stands now. Nothing for a new one.
 */
export function matchItems(before: readonly unknown[], after: readonly unknown[]) {
  const matched: (number | undefined)[] = after.map(() => undefined);
  const named = new Map(before.map((item, at) => [idIn(item), at]));
  for (const [at, item] of after.entries()) {
    const id = idIn(item);
    if (id === undefined) continue;
    matched[at] = named.get(id);
    named.delete(id);
  }
  const old = [...before.keys()].filter((at) => idIn(before[at]) === undefined);
  const now = [...after.keys()].filter((at) => idIn(after[at]) === undefined);
  const gaps: [old: number[], now: number[]][] = [];
  let [from, to] = [0, 0];
  const keep = (end: number) => {
    while (from < end) matched[now[to++] ?? -1] = old[from++];
  };
  const keysOf = (items: readonly unknown[], places: number[]) =>
    places.map((at) => keyOf(items[at]));
  for (const { from: start, gone, put } of changesOf(keysOf(before, old), keysOf(after, now))) {
    keep(start);
    gaps.push([old.slice(from, (from += gone.length)), now.slice(to, (to += put.length))]);
  }
  keep(old.length);

  const left = new Map(gaps.flatMap(([gone]) => gone.map((at) => [keyOf(before[at]), at])));
  for (const [gone, put] of gaps) {
    for (const at of put) {
      const moved = left.get(keyOf(after[at]));
      if (moved === undefined) continue;
      matched[at] = moved;
      left.delete(keyOf(after[at]));
    }
    const taken = new Set(matched);
    const free = gone.filter((at) => !taken.has(at));
    for (const at of put) matched[at] ??= free.shift();
  }
  return matched;
}

const idIn = (item: unknown): string | undefined => {
  const { id } = recordIn(item);
  return typeof id === 'string' && id !== '' ? id : undefined;
};

/** Those that stand among each other as before, and need not move. */
export function stayingOf(
  before: readonly string[],
  after: readonly string[],
): ReadonlySet<string> {
  const moved = new Set(changesOf(before, after).flatMap(({ gone }) => gone));
  return new Set(before).difference(moved);
}
