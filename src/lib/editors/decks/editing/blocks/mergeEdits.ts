import { listIn, recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';

/**
 * What somebody writes here, with what others have stored since it was opened: where nothing was changed here, theirs
 * stands. Items of lists are told apart by `k`.
 */
export function mergeEdits<Edit>(opened: Edit, mine: Edit, theirs: Edit): Edit;
export function mergeEdits(opened: unknown, mine: unknown, theirs: unknown): unknown {
  if (isSame(mine, opened)) return theirs;
  if (isSame(theirs, opened)) return mine;
  if (Array.isArray(mine) && Array.isArray(theirs)) {
    return mergeRows(listIn(opened).map(recordIn), mine.map(recordIn), theirs.map(recordIn));
  }
  if (!isRecord(mine) || !isRecord(theirs)) return mine;
  const [before, own, other] = [opened, mine, theirs].map(recordIn);
  const names = new Set([...Object.keys(mine), ...Object.keys(theirs)]);
  return Object.fromEntries(
    [...names].map((name) => [name, mergeEdits(before?.[name], own?.[name], other?.[name])]),
  );
}

export const isSame = (one: unknown, other: unknown): boolean =>
  JSON.stringify(one) === JSON.stringify(other);

const isRecord = (value: unknown) => typeof value === 'object' && value !== null;

const keyOf = (row: Stored) => textIn(row['k']);

function mergeRows(
  opened: readonly Stored[],
  mine: readonly Stored[],
  theirs: readonly Stored[],
): Stored[] {
  const [before, own, other] = [opened, mine, theirs].map(
    (rows) => new Map(rows.map((row) => [keyOf(row), row])),
  );
  const merged = (key: string): Stored[] => {
    const [was, here, there] = [before?.get(key), own?.get(key), other?.get(key)];
    if (here && there) return [mergeEdits(was ?? there, here, there)];
    const left = here ?? there;
    // What one has taken away is gone, unless the other has written in it.
    return left && (!was || !isSame(left, was)) ? [left] : [];
  };
  const shared = (rows: readonly Stored[]) =>
    rows.map(keyOf).filter((key) => before?.has(key) && own?.has(key));
  const isMoved = !isSame(shared(mine), shared(opened));
  return woven(isMoved ? mine : theirs, isMoved ? theirs : mine).flatMap(merged);
}

/** The keys of both: those that only the second has come behind the one that they follow there. */
function woven(first: readonly Stored[], second: readonly Stored[]): string[] {
  const keys = first.map(keyOf);
  for (const [at, row] of second.entries()) {
    const before = second[at - 1];
    if (!keys.includes(keyOf(row)))
      keys.splice(before ? keys.indexOf(keyOf(before)) + 1 : 0, 0, keyOf(row));
  }
  return keys;
}
