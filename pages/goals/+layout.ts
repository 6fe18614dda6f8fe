import { bringTexts } from '#lib/core/translate.svelte.ts';
import { goals } from '#lib/goals/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(goals.texts);
