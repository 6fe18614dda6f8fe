export { default as FileGlyph } from './FileGlyph.svelte';
export { default as FileTile } from './FileTile.svelte';
export { fileKindOf } from './fileKindOf.ts';
export type { FileFacts, FileKind } from './fileKindOf.ts';
export { fileTint } from './fileTint.ts';
export { textLanguageOf } from './textLanguageOf.ts';
