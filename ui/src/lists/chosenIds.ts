type Ids = ReadonlySet<string>;

/** The ids with one more, or with one less where it was among them. */
export function toggled(ids: Ids, id: string): Set<string> {
  const next = new Set(ids);
  if (!next.delete(id)) next.add(id);
  return next;
}

/**
 * Chooses all between the anchor and the target, both included, or takes them back when the target was chosen. Without an
 * anchor in the list, the target alone changes.
 */
export function ranged(
  ids: Ids,
  order: readonly string[],
  anchor: string | undefined,
  target: string,
): Set<string> {
  const from = anchor === undefined ? -1 : order.indexOf(anchor);
  const to = order.indexOf(target);
  if (from < 0 || to < 0) return toggled(ids, target);
  const next = new Set(ids);
  for (const id of order.slice(Math.min(from, to), Math.max(from, to) + 1)) {
    if (ids.has(target)) next.delete(id);
    else next.add(id);
  }
  return next;
}

export type ChosenState = 'none' | 'some' | 'all';

/** How much of a list is chosen; what is chosen elsewhere does not count. */
export function chosenState(ids: Ids, order: readonly string[]): ChosenState {
  const count = order.reduce((sum, id) => sum + (ids.has(id) ? 1 : 0), 0);
  if (count === 0) return 'none';
  return count === order.length ? 'all' : 'some';
}
