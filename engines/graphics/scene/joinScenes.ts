import type { Artboard, EditedScene, SceneGuide } from './scene.ts';

type Item = { readonly id: string };

/**
 * One drawing from two that began as the same: what only one side changed is taken, and where both changed one shape,
 * guide or board, `ours` stays.
 */
export function joinScenes(base: EditedScene, ours: EditedScene, theirs: EditedScene): EditedScene {
  const size = (member: 'width' | 'height') =>
    ours[member] === base[member] ? theirs[member] : ours[member];
  return {
    shapes: joinItems(base.shapes, ours.shapes, theirs.shapes),
    guides: joinItems<SceneGuide>(base.guides, ours.guides, theirs.guides),
    width: size('width'),
    height: size('height'),
    carry: {
      ...theirs.carry,
      artboards: joinItems<Artboard>(
        base.carry.artboards,
        ours.carry.artboards,
        theirs.carry.artboards,
      ),
    },
  };
}

/** In the order of `theirs`, unless only `ours` has another one than before. */
function joinItems<One extends Item>(
  base: readonly One[],
  ours: readonly One[],
  theirs: readonly One[],
): One[] {
  const before = byId(base);
  const [mine, other] = [byId(ours), byId(theirs)];
  const joined = new Map<string, One>();
  for (const id of new Set([...mine.keys(), ...other.keys()])) {
    const item = choose(before.get(id), mine.get(id), other.get(id));
    if (item) joined.set(id, item);
  }
  const moved = (items: readonly One[]) =>
    orderOf(items, before).join('\n') !== orderOf(base, byId(items)).join('\n');
  const [first, second] = moved(ours) && !moved(theirs) ? [ours, theirs] : [theirs, ours];
  return inOrder(first, second).flatMap((id) => joined.get(id) ?? []);
}

/** What stands in the end for a thing that one side or both have changed, added or taken away. */
function choose<One>(before: One | undefined, ours: One | undefined, theirs: One | undefined) {
  if (same(ours, before)) return theirs;
  // What was changed here is not lost when the other side took it away, nor when that one changed it too.
  return ours ?? (same(theirs, before) ? undefined : theirs);
}

const same = (one: unknown, other: unknown) =>
  one === other || JSON.stringify(one) === JSON.stringify(other);

const byId = <One extends Item>(items: readonly One[]) =>
  new Map(items.map((item) => [item.id, item]));

const orderOf = (items: readonly Item[], known: ReadonlyMap<string, unknown>) =>
  items.map(({ id }) => id).filter((id) => known.has(id));

/** All of the first list, and what only the second one has, each behind the one that it followed there. */
function inOrder(first: readonly Item[], second: readonly Item[]): string[] {
  const order = first.map(({ id }) => id);
  const placed = new Set(order);
  let previous: string | undefined;
  for (const { id } of second) {
    if (!placed.has(id)) {
      order.splice(previous === undefined ? 0 : order.indexOf(previous) + 1, 0, id);
      placed.add(id);
    }
    previous = id;
  }
  return order;
}
