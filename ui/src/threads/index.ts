export { dragSource, type DragPayload } from './dragSource.ts';
export { dropTarget } from './dropTarget.ts';
export { scrollBoxOf } from './edgeScrolling.ts';
export { glyphOf, type ThreadNature, type ThreadPlace, type ThreadState } from './glyphOf.ts';
export { default as ThreadGlyph } from './ThreadGlyph.svelte';
