import { bringTexts } from '#lib/core/translate.svelte.ts';
import { settings } from '#lib/settings/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(settings.texts);
