export type { PaletteEntry, PaletteSource } from './asker.ts';
export { default as CommandPalette } from './CommandPalette.svelte';
export type { PaletteGroup } from './sections.ts';
