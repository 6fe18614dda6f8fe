import { bringTexts } from '#lib/core/translate.svelte.ts';
import { goals } from '#lib/goals/area.ts';
import { programs } from '#lib/programs/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(programs.texts, goals.texts);
