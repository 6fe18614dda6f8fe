import { bringTexts } from '#lib/core/translate.svelte.ts';
import { memory } from '#lib/memory/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(memory.texts);
