import type { AreaTexts } from '#lib/core/texts/dictionary.ts';

/** What the properties of blocks say; it comes with the first of them. */
export const panelTexts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};
