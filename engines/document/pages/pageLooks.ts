import { blocksOn, type Pages } from './breakPages.ts';

/** From the first page that differs to the last one; all of them when none does, or others have come. */
export function differingPages(before: Pages, now: Pages): { from: number; to: number } {
  const differs = (page: number) =>
    before.pages[page] !== now.pages[page] && !isSame(lookOf(before, page), lookOf(now, page));
  const all = [...now.pages.keys()];
  const first = now.pages.length === before.pages.length ? all.find(differs) : undefined;
  // Headers can tell how many pages there are.
  if (first === undefined) return { from: 0, to: Math.max(1, now.pages.length) };
  return { from: first, to: (all.findLast(differs) ?? first) + 1 };
}

/** All that a page shows, in an order of its own: equal members in equal places look the same. */
function lookOf(pages: Pages, page: number): readonly unknown[] {
  const { section = 0, last = 0, notes = [] } = pages.pages[page] ?? {};
  const [first, end] = blocksOn(pages, page);
  const blocks = pages.placements.slice(first, end).flatMap((places, at) =>
    places
      .filter((place) => place.page === page)
      .flatMap(({ column, top, from, to }) => {
        return [pages.blocks[first + at]?.look, column, top, from, to];
      }),
  );
  return [
    ...pages.geometries.slice(section, last + 1),
    ...notes.flatMap(({ note, from, height, y }) => [note, from, height, y]),
    ...blocks,
  ];
}

const isSame = (old: readonly unknown[], look: readonly unknown[]) =>
  old.length === look.length && look.every((one, at) => one === old[at]);
