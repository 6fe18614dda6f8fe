export { default as FilledGlyph } from './FilledGlyph.svelte';
export { default as Glyph } from './Glyph.svelte';
export { default as Icon } from './Icon.svelte';
export { default as IconTile } from './IconTile.svelte';
export { default as ProductTile } from './ProductTile.svelte';
export { default as SvgIcon } from './SvgIcon.svelte';
export { HUES, HUE_COLOUR, HUE_INK, HUE_SOLID, HUE_TINT, type Hue } from './hues.ts';
export type { IconSource } from './icon.ts';
