import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/retention/fr.ts';

export type RetentionTexts = typeof french;

/** What the page on forgetting says; it comes with it. */
export const retentionTexts: AreaTexts = {
  fr: () => import('./texts/retention/fr.ts'),
  en: () => import('./texts/retention/en.ts'),
  de: () => import('./texts/retention/de.ts'),
  it: () => import('./texts/retention/it.ts'),
  es: () => import('./texts/retention/es.ts'),
  pt: () => import('./texts/retention/pt.ts'),
};
