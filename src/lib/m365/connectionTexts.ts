import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/connection/fr.ts';

export type ConnectionTexts = typeof french;

/** What is said of the account in the settings. */
export const connectionTexts: AreaTexts = {
  fr: () => import('./texts/connection/fr.ts'),
  en: () => import('./texts/connection/en.ts'),
  de: () => import('./texts/connection/de.ts'),
  it: () => import('./texts/connection/it.ts'),
  es: () => import('./texts/connection/es.ts'),
  pt: () => import('./texts/connection/pt.ts'),
};
