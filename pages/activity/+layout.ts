import { bringTexts } from '#lib/core/translate.svelte.ts';
import { activity } from '#lib/activity/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(activity.texts);
