import { blockTexts } from '@dovrane/players/words/blocks/editorI18n.ts';
import type { MenuItemRecord } from '@dovrane/ui';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import type { EditorControls } from '../controls/editorControls.ts';
import { cardTexts } from './texts/cardTexts.ts';
import { fieldTexts } from './texts/fieldTexts.ts';

// Whoever only writes slides fetches nothing of the cards.

export async function fetchBlockCard() {
  const [card] = await Promise.all([
    import('./BlockCard.svelte'),
    bringTexts(cardTexts, fieldTexts),
  ]);
  return card.default;
}

export async function fetchSlideQuestions() {
  const [questions] = await Promise.all([
    import('./SlideQuestions.svelte'),
    bringTexts(blockTexts),
  ]);
  return questions.default;
}

export async function fetchBlockMenu(controls: EditorControls): Promise<MenuItemRecord[]> {
  const [menu] = await Promise.all([import('./blockMenu.ts'), bringTexts(cardTexts, fieldTexts)]);
  return menu.blockMenu(controls);
}
