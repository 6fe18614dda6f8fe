import { bringTexts } from '#lib/core/translate.svelte.ts';
import { ideas } from '#lib/ideas/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(ideas.texts);
