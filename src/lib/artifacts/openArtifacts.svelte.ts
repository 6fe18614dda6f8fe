import { SvelteMap } from 'svelte/reactivity';
import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { noteRead } from './newsOfFiles.ts';
import type { ArtifactRecord, ArtifactVersion } from './records.ts';

interface OpenArtifact {
  record: ArtifactRecord;
  /** Empty when they could not be read. */
  versions: readonly ArtifactVersion[];
}

/** The one place that holds what is known of artefacts, by their bare ids: everybody who shows one asks here. */
const open = new SvelteMap<string, OpenArtifact>();
const MOST = 50;

export function holdArtifact(
  record: ArtifactRecord,
  versions: readonly ArtifactVersion[] | null,
): void {
  const id = bareArtifactId(record.artifactId);
  noteRead(id, record.headVersion);
  const before = open.get(id);
  open.delete(id);
  open.set(id, { record, versions: versions ?? before?.versions ?? [] });
  const [oldest] = open.keys();
  if (open.size > MOST && oldest !== undefined) open.delete(oldest);
}

export function openArtifactOf(id: ArtifactId): OpenArtifact | undefined {
  return open.get(bareArtifactId(id));
}
