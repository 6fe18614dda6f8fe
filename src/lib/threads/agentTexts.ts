import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/agents/fr.ts';

export type AgentTexts = typeof french;

/** What is said of the helpers of a conversation's agent; it comes with the first one that is opened. */
export const agentTexts: AreaTexts = {
  fr: () => import('./texts/agents/fr.ts'),
  en: () => import('./texts/agents/en.ts'),
  de: () => import('./texts/agents/de.ts'),
  it: () => import('./texts/agents/it.ts'),
  es: () => import('./texts/agents/es.ts'),
  pt: () => import('./texts/agents/pt.ts'),
};
