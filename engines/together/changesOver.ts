import { changesOf, type Change } from './changesOf.ts';

/** What one side did with a list, for the list that the other side has made of it. */
export interface ChangeOver {
  /** The place there before which `put` stands. */
  before: number;
  /** Places there that go. */
  gone: readonly number[];
  /** Places in one's own list. */
  put: readonly number[];
}

/**
 * Two have changed the same list: brings what `ours` did over to `theirs`. What both put in one place stands there one
 * after the other. Null where both changed the same entry.
 */
export function changesOver(
  base: readonly string[],
  ours: readonly string[],
  theirs: readonly string[],
): ChangeOver[] | null {
  const others = changesOf(base, theirs);
  const growthUpTo = (at: number) => growthOf(others.filter((one) => endOf(one) <= at));
  const isThere = (at: number) => !others.some((one) => one.from <= at && at < endOf(one));
  const over: ChangeOver[] = [];
  const all = changesOf(base, ours);
  for (const [order, change] of all.entries()) {
    if (others.some((other) => isSame(change, other))) continue;
    if (others.some((other) => areAtOdds(change, other))) return null;
    const { from, gone, put } = change;
    const start = from + growthOf(all.slice(0, order));
    over.push({
      before: from + growthUpTo(from),
      gone: gone.flatMap((_, at) => (isThere(from + at) ? from + at + growthUpTo(from + at) : [])),
      put: put.map((_, at) => start + at),
    });
  }
  return over;
}

const endOf = ({ from, gone }: Change) => from + gone.length;

const growthOf = (changes: readonly Change[]) =>
  changes.reduce((sum, { gone, put }) => sum + put.length - gone.length, 0);

const isSame = (one: Change, other: Change) =>
  one.from === other.from &&
  one.gone.length === other.gone.length &&
  one.put.length === other.put.length &&
  one.put.every((entry, at) => entry === other.put[at]);

/** What both only leave out is no question. */
const areAtOdds = (one: Change, other: Change) =>
  one.from < endOf(other) && other.from < endOf(one) && one.put.length + other.put.length > 0;
