import { collab } from '#lib/collab/area.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(collab.texts);
