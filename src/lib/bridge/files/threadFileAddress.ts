import { decodedSegment } from '#lib/core/routes/address.ts';
import { encodePathSegments, fillAddress } from '../channels/address.ts';
import { ARTIFACT_LOCATOR_PREFIX } from '../wire/artifactAddresses.ts';
import { sandboxRelative } from '../wire/workspacePaths.ts';

/** The address of a file of a thread's workspace. Throws for a path that leads out of it. */
export function threadFileAssetPath(threadId: string, path: string, suffix = ''): string {
  return folderOf(threadId) + encodePathSegments(storedPath(path)) + suffix;
}

/** A path as the service keeps it: agents also write "/notes.md", "./notes.md" and "drafts//notes.md". */
export function storedPath(path: string): string {
  // It names a file of an artefact.
  if (path.startsWith(ARTIFACT_LOCATOR_PREFIX)) return path;
  const steps = sandboxRelative(path)
    .replace(/^\/workspace\//, '')
    .split('/');
  return steps.filter((step) => step !== '' && step !== '.').join('/');
}

/** The file of the thread to which an address leads; undefined for any other address. */
export function threadFileOf(threadId: string, href: string): string | undefined {
  const { pathname } = new URL(href, location.href);
  const folder = folderOf(threadId);
  if (!pathname.startsWith(folder)) return undefined;
  return pathname.slice(folder.length).split('/').map(decodedSegment).join('/');
}

const folderOf = (threadId: string) =>
  fillAddress('/v1/thread/:threadId/files/asset/', { threadId });
