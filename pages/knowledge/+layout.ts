import { bringTexts } from '#lib/core/translate.svelte.ts';
import { knowledge } from '#lib/knowledge/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(knowledge.texts);
