import { bringTexts } from '#lib/core/translate.svelte.ts';
import { loadDeckPage } from '#lib/revision/loadDeckPage.ts';
import { deckTexts } from '#lib/revision/deckTexts.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = async (event) => {
  const [data] = await Promise.all([loadDeckPage(event, event.params.id), bringTexts(deckTexts)]);
  return data;
};
