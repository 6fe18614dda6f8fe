import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/fr.ts';

export interface Shell {
  texts: typeof french;
}

/** What the shell says where few people come; its other texts are there from the start. */
export const shellTexts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};
