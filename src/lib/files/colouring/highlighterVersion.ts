import { createSubscriber } from 'svelte/reactivity';
import { languagesVersion, onLanguages } from './highlighter.ts';

const subscribe = createSubscriber(onLanguages);

/** Read in an effect or a template, it runs that again when further languages came. */
export function highlighterVersion(): number {
  subscribe();
  return languagesVersion();
}
