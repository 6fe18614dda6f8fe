import { queueLiveInvalidation } from '#lib/bridge/live/invalidationQueue.ts';
import { depArtifact } from '#lib/core/loadKeys.ts';

interface Change {
  artifactId: string;
  version: number;
  /** What was written; empty when something else of the artefact has changed. */
  paths: readonly string[];
}

/** The newest version that was read here, by the bare ids of artefacts. */
const known = new Map<string, number>();
/** One entry for each place that shows the files as they are written, and for each that shows the versions. */
const live: string[] = [];
const listed: string[] = [];
/** What was read of these is older than what is shown. */
const behind = new Set<string>();

/** Whether a page that shows the artefact has to read something. */
export function isNews({ artifactId, version, paths }: Change): boolean {
  if (paths.length === 0) return true;
  if (version <= (known.get(artifactId) ?? 0)) return false;
  if (!live.includes(artifactId) || listed.includes(artifactId)) return true;
  behind.add(artifactId);
  return false;
}

export function noteRead(artifactId: string, version: number): void {
  known.set(artifactId, version);
  behind.delete(artifactId);
}

/** Somebody sees the files as they are written: nothing is read for that. Answers how to stop. */
export function showsFilesLive(artifactId: string): () => void {
  const stop = enter(live, artifactId);
  return () => {
    stop();
    if (!live.includes(artifactId)) catchUp(artifactId);
  };
}

/** Somebody looks at the versions, which are read now and with each change. Answers how to stop. */
export function showsVersions(artifactId: string): () => void {
  catchUp(artifactId);
  return enter(listed, artifactId);
}

function enter(places: string[], artifactId: string): () => void {
  places.push(artifactId);
  return () => void places.splice(places.indexOf(artifactId), 1);
}

function catchUp(artifactId: string): void {
  if (behind.delete(artifactId)) queueLiveInvalidation([depArtifact(artifactId)]);
}
