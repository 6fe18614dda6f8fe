import { bringTexts } from '#lib/core/translate.svelte.ts';
import { today } from '#lib/today/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(today.texts);
