export { default as CopyButton } from './CopyButton.svelte';
export { default as CopyField } from './CopyField.svelte';
