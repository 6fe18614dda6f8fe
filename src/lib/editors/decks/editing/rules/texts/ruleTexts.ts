import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export type RuleTexts = typeof french;

/** What the panes of events and variables say; they come with the first of them. */
export const ruleTexts: AreaTexts = {
  fr: () => import('./fr.ts'),
  en: () => import('./en.ts'),
  de: () => import('./de.ts'),
  it: () => import('./it.ts'),
  es: () => import('./es.ts'),
  pt: () => import('./pt.ts'),
};
