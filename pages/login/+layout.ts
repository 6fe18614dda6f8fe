import { bringTexts } from '#lib/core/translate.svelte.ts';
import { shellTexts } from '#lib/shell/texts.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(shellTexts);
