import type { Area } from '#lib/area/area.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { LibrarySource } from '#lib/area/librarySource.ts';

let areas: readonly Pick<Area, 'texts' | 'librarySources'>[] = [];

/** The start of the page or of a test hands on what the areas hand in. */
export function joinLibrarySources(all: typeof areas): void {
  areas = all;
}

/** Whose files stand beside one's own. */
export async function librarySources(): Promise<LibrarySource[]> {
  const sources = areas.map(async (area) =>
    area.librarySources ? fetchFrom(area, area.librarySources) : [],
  );
  return (await Promise.all(sources)).flat();
}
