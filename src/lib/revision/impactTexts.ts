import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/impacts/fr.ts';

export type ImpactTexts = typeof french;

/** What the page of a changed source says; it comes with it. */
export const impactTexts: AreaTexts = {
  fr: () => import('./texts/impacts/fr.ts'),
  en: () => import('./texts/impacts/en.ts'),
  de: () => import('./texts/impacts/de.ts'),
  it: () => import('./texts/impacts/it.ts'),
  es: () => import('./texts/impacts/es.ts'),
  pt: () => import('./texts/impacts/pt.ts'),
};
