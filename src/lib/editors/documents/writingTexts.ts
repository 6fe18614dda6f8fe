import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './writing/texts/fr.ts';

export type WritingTexts = typeof french;

/** What is said where one writes; it comes with what writes. */
export const writingTexts: AreaTexts = {
  fr: () => import('./writing/texts/fr.ts'),
  en: () => import('./writing/texts/en.ts'),
  de: () => import('./writing/texts/de.ts'),
  it: () => import('./writing/texts/it.ts'),
  es: () => import('./writing/texts/es.ts'),
  pt: () => import('./writing/texts/pt.ts'),
};
