import type { FileKind } from '../files/fileKindOf.ts';

const KINDS: ReadonlyMap<string, FileKind> = new Map([
  ['site', 'html'],
  ['html', 'html'],
  ['deck', 'slides'],
  ['pdf', 'pdf'],
  ['document', 'doc'],
  ['sheet', 'sheet'],
  ['image', 'image'],
  ['audio', 'audio'],
  ['video', 'video'],
  ['graphic', 'graphic'],
  ['flow', 'flow'],
  ['model3d', 'model3d'],
  ['scene', 'scene'],
  ['scorm', 'lesson'],
]);

/** The file kind as which an artefact is drawn. */
export const fileKindOfArtifact = (kind: string): FileKind => KINDS.get(kind) ?? 'unknown';
