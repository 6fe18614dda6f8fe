export { default as ColorField } from './ColorField.svelte';
export { default as CustomColour } from './CustomColour.svelte';
export { formatHexColour, parseHexColour } from './hexColour.ts';
export { readableGround, readableInk } from './readableInk.ts';
