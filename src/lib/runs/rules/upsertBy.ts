/** The list with the item in the place of the one with the same key, or at the end. */
export function upsertBy<Item>(
  list: readonly Item[] | null | undefined,
  item: Item,
  keyOf: (item: Item) => unknown,
  merge: (before: Item, item: Item) => Item = (_, now) => now,
): Item[] {
  const items = [...(list ?? [])];
  const key = keyOf(item);
  const place = items.findIndex((one) => keyOf(one) === key);
  const before = items[place];
  if (before === undefined) items.push(item);
  else items[place] = merge(before, item);
  return items;
}
