import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export type LessonReviewTexts = typeof french;

/** What is said about changes of a lesson; it comes with them. */
export const reviewTexts: AreaTexts = {
  fr: () => import('./fr.ts'),
  en: () => import('./en.ts'),
  de: () => import('./de.ts'),
  it: () => import('./it.ts'),
  es: () => import('./es.ts'),
  pt: () => import('./pt.ts'),
};
