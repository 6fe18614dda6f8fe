import type { SectionRecord } from '../records.ts';
import type { Pages } from './breakPages.ts';
import type { LaidBlock } from './laid.ts';
import type { LaidNote } from './layNote.ts';

/** All that a page shows, in an order of its own: equal members in equal places look the same. */
export type PageLook = readonly unknown[];

export function pageLooks(
  { pages, placements }: Pages,
  sections: readonly SectionRecord[],
  blocks: readonly LaidBlock[],
  notesById: ReadonlyMap<string, LaidNote>,
): PageLook[] {
  const geometries = sections.map((section) => JSON.stringify({ ...section, from: 0 }));
  const looks: unknown[][] = pages.map(({ section, notes }) => [
    geometries[section],
    ...notes.flatMap(({ id, from, height, y }) => [notesById.get(id), from, height, y]),
  ]);
  for (const [block, places] of placements.entries()) {
    for (const { page, column, top, from, to } of places) {
      looks[page]?.push(blocks[block], column, top, from, to);
    }
  }
  return looks;
}

/** From the first page that differs to the last one; all of them when none does, or others have come. */
export function differingPages(
  before: readonly PageLook[],
  now: readonly PageLook[],
): { from: number; to: number } {
  const isSame = (old: PageLook = [], look: PageLook = []) =>
    old.length === look.length && look.every((one, at) => one === old[at]);
  const first = now.findIndex((look, page) => !isSame(before[page], look));
  // Headers can tell how many pages there are.
  if (now.length !== before.length || first < 0) return { from: 0, to: Math.max(1, now.length) };
  return { from: first, to: now.findLastIndex((look, page) => !isSame(before[page], look)) + 1 };
}
