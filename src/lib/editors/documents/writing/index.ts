/** All that is fetched once somebody may write. */
export { default as FindPanel } from './FindPanel.svelte';
export { default as PageRuler } from './PageRuler.svelte';
export { dropping } from './pasting.ts';
export { chooseAt, pointAt, pointing } from './pointing.ts';
export { default as SheetMarks } from './SheetMarks.svelte';
export { default as SinglePage } from './SinglePage.svelte';
export { default as TouchSelection } from './TouchSelection.svelte';
export { default as TypingField } from './TypingField.svelte';
export { WritingSurface } from './writingSurface.svelte.ts';
export { writingTexts } from '../writingTexts.ts';
export { default as ZoneField } from './zones/ZoneField.svelte';
export { default as ZoneMarks } from './zones/ZoneMarks.svelte';
