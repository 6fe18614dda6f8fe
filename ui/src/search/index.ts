export { default as FindBar } from './FindBar.svelte';
export { default as SearchBox } from './SearchBox.svelte';
