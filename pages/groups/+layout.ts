import { bringTexts } from '#lib/core/translate.svelte.ts';
import { groups } from '#lib/groups/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(groups.texts);
