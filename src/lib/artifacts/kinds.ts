import { fileKindOf, type FileKind } from '@dovrane/ui/files/fileKindOf.ts';
import { HUE_COLOUR } from '@dovrane/ui/glyphs/hues.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** What a thing is that an agent or a person has made. */
export type ArtifactKind =
  | 'dvp'
  | 'dvf'
  | 'dvg'
  | 'html'
  | 'document'
  | 'repo'
  | 'image'
  | 'model3d'
  | 'video'
  | 'audio'
  | 'm365_link';

export const ARTIFACT_KIND_GLYPHS: Readonly<Record<ArtifactKind, FileKind>> = {
  dvp: 'slides',
  dvf: 'flow',
  dvg: 'graphic',
  html: 'html',
  document: 'doc',
  repo: 'code',
  image: 'image',
  model3d: 'model3d',
  video: 'video',
  audio: 'audio',
  m365_link: 'doc',
};

export const ARTIFACT_KIND_HUES: Readonly<Record<ArtifactKind, keyof typeof HUE_COLOUR>> = {
  dvp: 'slides',
  dvf: 'flow',
  dvg: 'graphic',
  html: 'html',
  document: 'doc',
  repo: 'ardoise',
  image: 'violet',
  model3d: 'violet',
  video: 'rose',
  audio: 'sarcelle',
  m365_link: 'doc',
};

export const ARTIFACT_KIND_LABELS: Readonly<Record<ArtifactKind, PlainTextKey>> = {
  dvp: 'common.presentation',
  dvf: 'common.flow',
  dvg: 'common.sketch',
  html: 'common.html',
  document: 'common.document',
  repo: 'common.repo',
  image: 'common.image',
  model3d: 'common.model3d',
  video: 'common.video',
  audio: 'common.audio',
  m365_link: 'libraryLink.kind',
};

/** Kinds whose older versions people can go back to. */
export const VERSIONED_KINDS: readonly ArtifactKind[] = ['dvp', 'document'];

export function isArtifactKind(kind: unknown): kind is ArtifactKind {
  return typeof kind === 'string' && Object.hasOwn(ARTIFACT_KIND_GLYPHS, kind);
}

/** Documents look like the kind of their file, as far as its name tells. */
export function artifactGlyphOf(kind: string, fileName: string): FileKind {
  if (!isArtifactKind(kind)) return 'unknown';
  const isFile = kind === 'document' || kind === 'm365_link';
  const own = isFile ? fileKindOf({ name: fileName }) : 'unknown';
  return own === 'unknown' ? ARTIFACT_KIND_GLYPHS[kind] : own;
}

export function artifactHueOf(kind: string | null): string | null {
  return isArtifactKind(kind) ? HUE_COLOUR[ARTIFACT_KIND_HUES[kind]] : null;
}
