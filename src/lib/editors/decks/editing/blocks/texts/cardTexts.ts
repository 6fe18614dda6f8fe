import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export type CardTexts = typeof french;

/** What the cards of questions say; they come with the first card, or with the menu that offers them. */
export const cardTexts: AreaTexts = {
  fr: () => import('./fr.ts'),
  en: () => import('./en.ts'),
  de: () => import('./de.ts'),
  it: () => import('./it.ts'),
  es: () => import('./es.ts'),
  pt: () => import('./pt.ts'),
};
