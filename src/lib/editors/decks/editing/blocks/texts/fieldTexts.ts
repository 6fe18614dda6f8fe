import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './fields/fr.ts';

export type FieldTexts = typeof french;

/** What single fields of cards are called, and how pictures are chosen there. */
export const fieldTexts: AreaTexts = {
  fr: () => import('./fields/fr.ts'),
  en: () => import('./fields/en.ts'),
  de: () => import('./fields/de.ts'),
  it: () => import('./fields/it.ts'),
  es: () => import('./fields/es.ts'),
  pt: () => import('./fields/pt.ts'),
};
