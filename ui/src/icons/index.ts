export type { IconDefinition } from './definition.ts';
export * as editor from './editor.ts';
export * as fileKind from './fileKind.ts';
export * as format from './format.ts';
export { GLYPH_SIZE } from './glyphSize.ts';
export * as icons from './roles.ts';
