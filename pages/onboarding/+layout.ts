import { bringTexts } from '#lib/core/translate.svelte.ts';
import { settings } from '#lib/settings/area.ts';
import { shellTexts } from '#lib/shell/texts.ts';
import type { LayoutLoad } from './$types.js';

/** The first questions are some of those that the settings ask. */
export const load: LayoutLoad = () => bringTexts(shellTexts, settings.texts);
