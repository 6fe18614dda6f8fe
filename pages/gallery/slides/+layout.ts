import { bringTexts } from '#lib/core/translate.svelte.ts';
import { files } from '#lib/files/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(files.texts);
