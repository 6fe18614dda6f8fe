import { bringTexts, currentLocale } from '#lib/core/translate.svelte.ts';
import { loadLegalTexts } from '#lib/shell/legal/legalTexts.ts';
import { shellTexts } from '#lib/shell/texts.ts';
import type { LayoutLoad } from './$types.js';

/** The texts are there before the page is drawn, so that an address with a fragment finds its section. */
export const load: LayoutLoad = async () => {
  const [texts] = await Promise.all([loadLegalTexts(currentLocale()), bringTexts(shellTexts)]);
  return { texts };
};
