export { default as Button } from './Button.svelte';
export { default as CloseAct } from './CloseAct.svelte';
export { default as HeaderAction } from './HeaderAction.svelte';
export { buttonFace, splitPill, splitWords, type ButtonSize, type ButtonVariant } from './face.ts';
