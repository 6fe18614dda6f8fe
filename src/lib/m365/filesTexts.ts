import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/files/fr.ts';

export type FilesTexts = typeof french;

/** What is said where such files are listed; it comes with the first page that does. */
export const filesTexts: AreaTexts = {
  fr: () => import('./texts/files/fr.ts'),
  en: () => import('./texts/files/en.ts'),
  de: () => import('./texts/files/de.ts'),
  it: () => import('./texts/files/it.ts'),
  es: () => import('./texts/files/es.ts'),
  pt: () => import('./texts/files/pt.ts'),
};
