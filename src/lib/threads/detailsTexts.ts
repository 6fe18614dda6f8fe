import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/details/fr.ts';

export type DetailsTexts = typeof french;

/** What the details of a conversation say; it comes with their first opening. */
export const detailsTexts: AreaTexts = {
  fr: () => import('./texts/details/fr.ts'),
  en: () => import('./texts/details/en.ts'),
  de: () => import('./texts/details/de.ts'),
  it: () => import('./texts/details/it.ts'),
  es: () => import('./texts/details/es.ts'),
  pt: () => import('./texts/details/pt.ts'),
};
