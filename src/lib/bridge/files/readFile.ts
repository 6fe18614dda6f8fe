import type { PageTools } from '../channels/pageChannel.ts';
import { failureMessage } from '../failures/failure.ts';
import { noteFile } from '../saving/seenFiles.ts';
import { ARTIFACT_LOCATOR_PREFIX } from '../wire/artifactAddresses.ts';
import { threadOfPath } from '../wire/workspacePaths.ts';
import { parseArtifactLocator } from './artifactLocator.ts';
import { readArtifactText, readThreadFileText, type FileReadResult } from './readText.ts';

interface FileToRead {
  /** Of a thread's workspace, or the locator of a file of an artefact. */
  path?: string;
  threadId?: string;
}

export async function readFile(
  { path = '', threadId }: FileToRead,
  { client }: PageTools,
): Promise<FileReadResult> {
  const found = parseArtifactLocator(path);
  try {
    if (found.ok) {
      const { artifactId, relPath } = found;
      const read = await readArtifactText(client, artifactId, relPath);
      if (read.ok && read.etag) noteFile(client, artifactId, relPath, read.etag);
      return read;
    }
    if (found.reason === 'no_rel_path') return { ok: false, error: found.error };
    const thread = path && threadOfPath(path, threadId);
    if (thread) return await readThreadFileText(client, thread, path);
  } catch (failure) {
    // The path leads out of the workspace.
    return { ok: false, error: failureMessage(failure) };
  }
  const wanted = `a \`${ARTIFACT_LOCATOR_PREFIX}\` locator or a thread`;
  return { ok: false, error: `file:read on the web expects ${wanted} — got "${found.error}"` };
}
