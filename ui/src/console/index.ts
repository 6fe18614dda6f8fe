export { default as CodePicker } from './CodePicker.svelte';
export { default as Console } from './Console.svelte';
export { default as Kbd } from './Kbd.svelte';
export { default as SearchTrigger } from './SearchTrigger.svelte';
