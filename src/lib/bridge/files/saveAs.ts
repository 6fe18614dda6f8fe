import { fillAddress } from '../channels/address.ts';
import type { PageTools } from '../channels/pageChannel.ts';
import { deviceAdapter } from '../device/deviceAdapter.ts';
import { toBridgeError } from '../failures/bridgeError.ts';
import { failureMessage } from '../failures/failure.ts';
import { libraryAssetUrl, splitArtifactLocator } from '../wire/artifactAddresses.ts';
import { threadOfPath } from '../wire/workspacePaths.ts';
import { threadFileAssetPath } from './threadFileAddress.ts';

interface FileToSave {
  srcPath?: string;
  threadId?: string;
  suggestedName?: string;
}

export type SaveAnswer =
  { ok: true; cancelled: boolean; destPath?: string } | { ok: false; error: string };

/** Hands a file to the person, to keep on their device: one of a thread, or of an artefact, which itself leaves as a package. */
export async function saveAs(
  { srcPath, threadId, suggestedName }: FileToSave,
  { client, signal }: PageTools,
): Promise<SaveAnswer> {
  let address;
  try {
    address = srcPath ? addressOf(srcPath, threadId) : null;
  } catch (failure) {
    return { ok: false, error: failureMessage(failure) };
  }
  if (!srcPath || address === null) {
    return { ok: false, error: 'web download: no path or no thread' };
  }
  const { err, res } = await client.getBlob(address, signal && { signal });
  if (err) return { ok: false, error: toBridgeError(err).message };
  deviceAdapter.saveFile(res.blob, suggestedName || srcPath.split('/').at(-1) || 'file');
  return { ok: true, cancelled: false };
}

function addressOf(path: string, threadId: string | undefined): string | null {
  const artifact = splitArtifactLocator(path);
  if (artifact) {
    const { artifactId, relPath } = artifact;
    if (relPath !== null) return libraryAssetUrl(artifactId, relPath);
    return fillAddress('/v1/artifacts/:artifactId/export', { artifactId });
  }
  const thread = threadOfPath(path, threadId);
  return thread === null ? null : threadFileAssetPath(thread, path);
}
