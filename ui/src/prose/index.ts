export type { ProseLabels, ProseOptions } from './options.ts';
export { default as Prose } from './Prose.svelte';
