import { bringTexts } from '#lib/core/translate.svelte.ts';
import { revision } from '#lib/revision/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(revision.texts);
