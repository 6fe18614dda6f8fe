/** In an order that nobody can tell beforehand; it may be the one that was there. */
export const mixed = <Item>(items: Iterable<Item>): Item[] =>
  [...items].toSorted(() => Math.random() - 0.5);
