import { bareArtifactId, type ArtifactId } from './identifiers.ts';

/** Whether a path stays inside the folder that it is read from, on every system. */
export function isSafeRelativePath(value: unknown): value is string {
  if (typeof value !== 'string' || value.includes('\0') || /^[a-z]:/i.test(value)) return false;
  return value
    .split(/[/\\]/)
    .every((segment) => segment !== '' && segment !== '.' && segment !== '..');
}

/** Where the desktop shell serves one file of an artefact. */
export function assetUrl(artifactId: ArtifactId, path: string): string {
  const segments = path.split('/').filter((segment) => segment !== '');
  const encoded = segments.map(encodeURIComponent).join('/');
  return `dovrane-asset://${bareArtifactId(artifactId)}/${encoded}`;
}
