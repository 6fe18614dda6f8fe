import type { AreaTexts } from '#lib/core/texts/dictionary.ts';

export const groupTexts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};
