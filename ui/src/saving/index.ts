export { Saved } from './saved.svelte.ts';
export { default as SaveButton } from './SaveButton.svelte';
export { default as StickyActions } from './StickyActions.svelte';
