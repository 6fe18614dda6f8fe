import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export type LessonHostTexts = typeof french;

/** What the bar above an open lesson says, and what becomes of its files. */
export const hostTexts: AreaTexts = {
  fr: () => import('./fr.ts'),
  en: () => import('./en.ts'),
  de: () => import('./de.ts'),
  it: () => import('./it.ts'),
  es: () => import('./es.ts'),
  pt: () => import('./pt.ts'),
};
