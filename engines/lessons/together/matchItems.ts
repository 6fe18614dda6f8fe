import { changesOf } from '../../together/changesOf.ts';
import { recordIn } from '../kinds/members.ts';
import { keyOf, without } from './flow.ts';

/**
 * Which item of a list each item of the changed list is, by its place there: the one with the same id, or else the one that says
 * the same, or that stood where this one stands now. Nothing for a new one.
 */
export function matchItems(before: readonly unknown[], after: readonly unknown[]) {
  const matched: (number | undefined)[] = after.map(() => undefined);
  // A copied item may have kept its id.
  const named = Map.groupBy(before.keys(), (at) => idIn(before[at]));
  for (const [at, item] of after.entries()) {
    const id = idIn(item);
    if (id !== undefined) matched[at] = named.get(id)?.shift();
  }
  // Whoever names one anew has changed nothing else in it.
  const gone = [...named].flatMap(([id, places]) => (id === undefined ? [] : places));
  for (const [at, item] of after.entries()) {
    if (gone.length === 0) break;
    if (matched[at] !== undefined || idIn(item) === undefined) continue;
    const said = keyOf(without(recordIn(item), 'id'));
    const same = gone.findIndex((place) => keyOf(without(recordIn(before[place]), 'id')) === said);
    if (same >= 0) [matched[at]] = gone.splice(same, 1);
  }
  const old = [...before.keys()].filter((at) => idIn(before[at]) === undefined);
  const now = [...after.keys()].filter((at) => idIn(after[at]) === undefined);
  const gaps: [old: number[], now: number[]][] = [];
  let [from, to] = [0, 0];
  const keep = (end: number) => {
    while (from < end) matched[now[to++] ?? -1] = old[from++];
  };
  const was = old.map((at) => keyOf(before[at]));
  const is = now.map((at) => keyOf(after[at]));
  // The cells of a new table are all alike: the one that changes is the one that stands there, and others write in the rest.
  const most = Math.min(was.length, is.length);
  let start = 0;
  while (start < most && was[start] === is[start]) start += 1;
  let end = 0;
  while (end < most - start && was.at(-1 - end) === is.at(-1 - end)) end += 1;
  const changes = changesOf(was.slice(start, was.length - end), is.slice(start, is.length - end));
  for (const { from: at, gone, put } of changes) {
    keep(start + at);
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
