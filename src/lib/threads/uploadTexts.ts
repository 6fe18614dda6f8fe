import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/uploads/fr.ts';

export type UploadTexts = typeof french;

/** What is said of files that somebody attaches; it comes with the first one. */
export const uploadTexts: AreaTexts = {
  fr: () => import('./texts/uploads/fr.ts'),
  en: () => import('./texts/uploads/en.ts'),
  de: () => import('./texts/uploads/de.ts'),
  it: () => import('./texts/uploads/it.ts'),
  es: () => import('./texts/uploads/es.ts'),
  pt: () => import('./texts/uploads/pt.ts'),
};
