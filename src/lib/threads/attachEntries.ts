import type { Area } from '#lib/area/area.ts';
import type { AttachEntry } from '#lib/area/attachEntry.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';

let withEntries: readonly Area[] = [];

/** The start of the page or of a test hands on what the areas hand in. */
export function joinAttachEntries(areas: readonly Area[]): void {
  withEntries = areas.filter(({ attaches }) => attaches);
}

/** What can be attached beside files of the device, with its words. */
export async function attachEntries(): Promise<readonly AttachEntry[]> {
  await bringTexts(...withEntries.map(({ texts }) => texts));
  return withEntries.flatMap(({ attaches = [] }) => attaches);
}
