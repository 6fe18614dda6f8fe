export { edgeFade, FADE_MASK, FADE_SCROLLER } from './edgeFade.ts';
export { foldFrom, type Bar, type Fold } from './foldFrom.ts';
export { rovingFocus } from './rovingFocus.ts';
export { TOOL_ROW } from './toolRow.ts';
export { default as ToolbarRow } from './ToolbarRow.svelte';
