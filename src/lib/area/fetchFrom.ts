import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';

/** Fetches something that an area hands in, together with the texts that it speaks with. */
export async function fetchFrom<Part>(
  area: { texts?: AreaTexts },
  part: () => Promise<Part>,
): Promise<Part> {
  const [fetched] = await Promise.all([part(), bringTexts(area.texts)]);
  return fetched;
}
