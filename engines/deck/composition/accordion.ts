import type { CompositionObject } from './objects.ts';

type Member = CompositionObject & { reflow: NonNullable<CompositionObject['reflow']> };
/** What belongs to one item, from the top. */
type Item = Member[];

/** Whether people see the body of an item. */
type IsOpen = (panelId: string) => boolean;

/**
 * Where the members of accordions stand now. Authors draw them with the first item open; the others have the height of
 * their heads. What is drawn otherwise stays as it is.
 */
export function reflowGeometry(
  objects: readonly CompositionObject[],
  isOpen: IsOpen,
): Map<string, { y: number; h: number }> {
  const places = new Map<string, { y: number; h: number }>();
  for (const items of accordionsIn(objects)) {
    const sizes = sizesOf(items);
    if (!sizes) continue;
    const { head, gap, body, spacing } = sizes;
    const open = openItem(items, isOpen);
    let top = memberOf(items[0], 'frame')?.y ?? 0;
    for (const item of items) {
      const height = item === open ? head + gap + body : head;
      const was = memberOf(item, 'frame')?.y ?? Math.min(...item.map(({ y }) => y));
      for (const { id, y, h, reflow } of item) {
        if (reflow.role === 'frame') places.set(id, { y: top, h: height });
        else if (reflow.role === 'header') places.set(id, { y: top + y - was, h });
        else places.set(id, { y: top + head + gap, h: body });
      }
      top += height + spacing;
    }
  }
  return places;
}

/** What texts say that differ between an open item and a closed one, such as "+" and "–". */
export function reflowAffordances(
  objects: readonly CompositionObject[],
  isOpen: IsOpen,
): Map<string, string> {
  const texts = accordionsIn(objects).flatMap((items) => {
    const open = openItem(items, isOpen);
    return items.flatMap((item) =>
      item.flatMap(({ id, reflow: { affordance } }): [string, string][] =>
        affordance ? [[id, item === open ? affordance.open : affordance.closed]] : [],
      ),
    );
  });
  return new Map(texts);
}

function accordionsIn(objects: readonly CompositionObject[]): Item[][] {
  const members = objects.filter((object): object is Member => object.reflow !== undefined);
  return [...Map.groupBy(members, ({ reflow }) => reflow.group).values()].map((group) =>
    [...Map.groupBy(group, ({ reflow }) => reflow.index)]
      .toSorted(([a], [b]) => a - b)
      .map(([, item]) => item),
  );
}

const memberOf = (item: Item | undefined, role: string) =>
  item?.find(({ reflow }) => reflow.role === role);

const openItem = (items: readonly Item[], isOpen: IsOpen) =>
  items.find((item) => {
    const panel = memberOf(item, 'panel');
    return panel !== undefined && isOpen(panel.id);
  }) ?? items[0];

/** As the first item was drawn, which is open, and the second, which is not. */
function sizesOf([first, second, third]: readonly Item[]) {
  const [open, panel, closed] = [
    memberOf(first, 'frame'),
    memberOf(first, 'panel'),
    memberOf(second, 'frame'),
  ];
  if (!open || !panel || !closed) return undefined;
  const head = closed.h;
  const gap = panel.y - (open.y + head);
  const body = open.h - head - gap;
  const spacing = third
    ? (memberOf(third, 'frame')?.y ?? 0) - (closed.y + head)
    : closed.y - (open.y + open.h);
  return head > 0 && body > 0 ? { head, gap, body, spacing } : undefined;
}
