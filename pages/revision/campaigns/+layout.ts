import { agenda } from '#lib/agenda/area.ts';
import { campaigns } from '#lib/campaigns/area.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(campaigns.texts, agenda.texts);
