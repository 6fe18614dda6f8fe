import { bringTexts } from '#lib/core/translate.svelte.ts';
import { graphics } from '#lib/editors/graphics/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(graphics.texts);
