export { default as FileGlyph } from './FileGlyph.svelte';
export { fileKindOf } from './fileKindOf.ts';
export type { FileFacts, FileKind } from './fileKindOf.ts';
export { fileTint } from './fileTint.ts';
export { textLanguageOf } from './textLanguageOf.ts';
