import { bringTexts } from '#lib/core/translate.svelte.ts';
import { cardTexts } from './texts/cardTexts.ts';
import { fieldTexts } from './texts/fieldTexts.ts';

/** It speaks as the cards do, and comes with the first block that may lack something. */
export async function fetchLackingNotes() {
  const [notes] = await Promise.all([
    import('./LackingNotes.svelte'),
    bringTexts(cardTexts, fieldTexts),
  ]);
  return notes.default;
}
