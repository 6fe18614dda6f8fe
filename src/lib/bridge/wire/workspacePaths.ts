import { UUID_PATTERN, type ArtifactId } from './identifiers.ts';

const WORKSPACE = '/.sandbox/';
const THREAD = new RegExp(`/threads/(${UUID_PATTERN})/`, 'i');
const ARTIFACT = /(?:^|\/)artifacts\/(art_[\da-f-]+)(?:\/|$)/i;

/** A path as the workspace knows it: runs also name what stands before it on their own disk. */
export function sandboxRelative(path: string): string {
  const begin = path.lastIndexOf(WORKSPACE);
  return begin < 0 ? path : path.slice(begin + WORKSPACE.length);
}

/** The thread that a path names, in lower case. */
export function threadIdInPath(path: string): string | null {
  return THREAD.exec(path)?.[1]?.toLowerCase() ?? null;
}

/** The artefact to which the file of a path belongs. */
export function artifactIdInPath(path: string): ArtifactId | undefined {
  return ARTIFACT.exec(path)?.[1];
}

/** The thread whose file a path means; `fallback` is where it stands. */
export function threadOfPath(path: string, fallback?: unknown): string | null {
  const otherwise = typeof fallback === 'string' && fallback !== '' ? fallback : null;
  return threadIdInPath(path) ?? otherwise;
}
