import type { Area } from '#lib/area/area.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { Making } from '#lib/area/making.ts';

let areas: readonly Pick<Area, 'texts' | 'makes'>[] = [];

/** The start of the page or of a test hands on what the areas hand in. */
export function joinMakings(all: typeof areas): void {
  areas = all;
}

/** What people can begin, with its words. */
export async function makings(): Promise<Making[]> {
  const made = areas.map(async (area) => (area.makes ? fetchFrom(area, area.makes) : []));
  return (await Promise.all(made)).flat();
}
