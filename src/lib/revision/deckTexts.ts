import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/deck/fr.ts';

export type DeckTexts = typeof french;

/** What the page of a deck says; it comes with it. */
export const deckTexts: AreaTexts = {
  fr: () => import('./texts/deck/fr.ts'),
  en: () => import('./texts/deck/en.ts'),
  de: () => import('./texts/deck/de.ts'),
  it: () => import('./texts/deck/it.ts'),
  es: () => import('./texts/deck/es.ts'),
  pt: () => import('./texts/deck/pt.ts'),
};
