import { fileKindOf, type FileKind } from '@dovrane/ui/files/fileKindOf.ts';
import { HUE_COLOUR } from '@dovrane/ui/glyphs/hues.ts';
import { readKinds, type KindOfArtifact } from '#lib/area/kinds.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** What a thing is that an agent or a person has made, such as "dvp". The areas hand in all kinds. */
export type ArtifactKind = string;
type Table<Value> = ReadonlyMap<ArtifactKind, Value>;

let kindsByName: Table<KindOfArtifact> = new Map();
export let ARTIFACT_KIND_GLYPHS: Table<FileKind> = new Map();
export let ARTIFACT_KIND_HUES: Table<keyof typeof HUE_COLOUR> = new Map();
export let ARTIFACT_KIND_LABELS: Table<PlainTextKey> = new Map();
/** Kinds whose older versions people can go back to. */
export let VERSIONED_KINDS: readonly ArtifactKind[] = [];

readKinds((kinds) => {
  const tableOf = <Value>(read: (kind: KindOfArtifact) => Value) =>
    new Map(kinds.map((kind) => [kind.kind, read(kind)]));
  kindsByName = tableOf((kind) => kind);
  ARTIFACT_KIND_GLYPHS = tableOf(({ glyph }) => glyph);
  ARTIFACT_KIND_HUES = tableOf(({ hue }) => hue);
  ARTIFACT_KIND_LABELS = tableOf(({ labelKey }) => labelKey);
  VERSIONED_KINDS = kinds.filter(({ isVersioned }) => isVersioned).map(({ kind }) => kind);
});

export const artifactKindOf = (kind: string): KindOfArtifact | undefined => kindsByName.get(kind);

/** Such as those that look like the kind of their file, as far as its name tells. */
export function artifactGlyphOf(kind: string, fileName: string): FileKind {
  const known = artifactKindOf(kind);
  const own = known?.isAnyFile ? fileKindOf({ name: fileName }) : 'unknown';
  return own === 'unknown' ? (known?.glyph ?? own) : own;
}

export function artifactHueOf(kind: string | null): string | null {
  const hue = ARTIFACT_KIND_HUES.get(kind ?? '');
  return hue ? HUE_COLOUR[hue] : null;
}
