import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/rules/fr.ts';

export type RuleTexts = typeof french;

/** What is said in the settings of the rules for agents. */
export const ruleTexts: AreaTexts = {
  fr: () => import('./texts/rules/fr.ts'),
  en: () => import('./texts/rules/en.ts'),
  de: () => import('./texts/rules/de.ts'),
  it: () => import('./texts/rules/it.ts'),
  es: () => import('./texts/rules/es.ts'),
  pt: () => import('./texts/rules/pt.ts'),
};
