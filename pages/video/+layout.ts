import { bringTexts } from '#lib/core/translate.svelte.ts';
import { video } from '#lib/editors/video/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(video.texts);
