import type { MenuItemRecord } from '@dovrane/ui';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import type { EditorControls } from '../controls/editorControls.ts';
import { blockTexts } from './texts/blockTexts.ts';

// Whoever only writes slides fetches nothing of the cards.

export async function fetchBlockCard() {
  const [card] = await Promise.all([import('./BlockCard.svelte'), bringTexts(blockTexts)]);
  return card.default;
}

export async function fetchBlockMenu(controls: EditorControls): Promise<MenuItemRecord[]> {
  const [menu] = await Promise.all([import('./blockMenu.ts'), bringTexts(blockTexts)]);
  return menu.blockMenu(controls);
}
