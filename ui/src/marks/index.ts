export { default as DvSymbol } from './DvSymbol.svelte';
export { default as KsSymbol } from './KsSymbol.svelte';
export { DOVRANE_SYMBOL } from './productSymbol.ts';
