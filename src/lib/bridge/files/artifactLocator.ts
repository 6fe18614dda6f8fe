import { translate } from '#lib/core/translate.svelte.ts';
import { ARTIFACT_LOCATOR_PREFIX, splitArtifactLocator } from '../wire/artifactAddresses.ts';
import type { ArtifactId } from '../wire/identifiers.ts';

export type FileLocator =
  | { ok: true; artifactId: ArtifactId; relPath: string }
  | { ok: false; reason: 'no_rel_path' | 'not_a_locator'; error: string };

/** For whoever needs a file of an artefact; says why when the text names none. */
export function parseArtifactLocator(text: string): FileLocator {
  const found = splitArtifactLocator(text);
  if (found?.relPath) return { ok: true, artifactId: found.artifactId, relPath: found.relPath };
  if (text.startsWith(ARTIFACT_LOCATOR_PREFIX)) {
    const error = translate('bridge.locatorNoRelPath', { path: text });
    return { ok: false, reason: 'no_rel_path', error };
  }
  return { ok: false, reason: 'not_a_locator', error: text || '(empty)' };
}
