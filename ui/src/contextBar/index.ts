export { default as ContextBar } from './ContextBar.svelte';
export { CONTEXT_BAR_GAP, placeContextBar, type Placement, type Rect } from './placeContextBar.ts';
