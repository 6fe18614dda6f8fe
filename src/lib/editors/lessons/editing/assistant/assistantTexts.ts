import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/fr.ts';

export type LessonAssistantTexts = typeof french;

/** What stands around the talk with the assistant. */
export const assistantTexts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};
