import { bringTexts } from '#lib/core/translate.svelte.ts';
import { threads } from '#lib/threads/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(threads.texts);
