import { bringTexts } from '#lib/core/translate.svelte.ts';
import { sharing } from '#lib/sharing/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(sharing.texts);
