import { currentLocale } from '#lib/core/translate.svelte.ts';
import { loadLegalTexts } from '#lib/shell/legal/legalTexts.ts';
import type { LayoutLoad } from './$types.js';

/** The texts are there before the page is drawn, so that an address with a fragment finds its section. */
export const load: LayoutLoad = async () => ({ texts: await loadLegalTexts(currentLocale()) });
