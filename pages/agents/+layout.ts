import { atWork } from '#lib/atWork/area.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { runs } from '#lib/runs/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(atWork.texts, runs.texts);
