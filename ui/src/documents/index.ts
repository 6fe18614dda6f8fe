export { default as DocumentIdentity } from './DocumentIdentity.svelte';
export { default as FormulaBar } from './FormulaBar.svelte';
