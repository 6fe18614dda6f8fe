import type { Area } from '#lib/area/area.ts';
import type { Making } from '#lib/area/making.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';

let makers: readonly Area[] = [];

/** The start of the page or of a test hands on what the areas hand in. */
export function joinMakings(areas: readonly Area[]): void {
  makers = areas.filter(({ makes }) => makes);
}

/** What people can begin, with its words. */
export async function makings(): Promise<readonly Making[]> {
  await bringTexts(...makers.map(({ texts }) => texts));
  return makers.flatMap(({ makes = [] }) => makes);
}
