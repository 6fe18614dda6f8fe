import { bringTexts } from '#lib/core/translate.svelte.ts';
import { decks } from '#lib/editors/decks/area.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = () => bringTexts(decks.texts);
