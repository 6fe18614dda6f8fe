import { bringTexts } from '#lib/core/translate.svelte.ts';
import { ruleTexts } from './texts/ruleTexts.ts';

// Whoever only writes slides fetches nothing of rules.

export async function fetchSlideEvents() {
  const [events] = await Promise.all([import('./SlideEvents.svelte'), bringTexts(ruleTexts)]);
  return events.default;
}

export async function fetchVariablesPane() {
  const [variables] = await Promise.all([import('./VariablesPane.svelte'), bringTexts(ruleTexts)]);
  return variables.default;
}
