export { default as IconAction } from './IconAction.svelte';
export { default as Tip } from './Tip.svelte';
export { ariaKeyshortcuts } from './ariaKeyshortcuts.ts';
export { iconButton, type Compact, type IconShape } from './iconButton.ts';
