import type { PageTools } from '../channels/pageChannel.ts';
import { deviceAdapter } from '../device/deviceAdapter.ts';
import { toBridgeError } from '../failures/bridgeError.ts';
import { failureMessage } from '../failures/failure.ts';
import { threadOfPath } from '../wire/workspacePaths.ts';
import { threadFileAssetPath } from './threadFileAddress.ts';

interface FileToSave {
  srcPath?: string;
  threadId?: string;
  suggestedName?: string;
}

export type SaveAnswer =
  { ok: true; cancelled: boolean; destPath?: string } | { ok: false; error: string };

/** Hands a file of a thread to the person, to keep on their device. */
export async function saveAs(
  { srcPath, threadId, suggestedName }: FileToSave,
  { client, signal }: PageTools,
): Promise<SaveAnswer> {
  const thread = srcPath ? threadOfPath(srcPath, threadId) : null;
  if (!srcPath || thread === null) {
    return { ok: false, error: 'web download: no path or no thread' };
  }
  let address;
  try {
    address = threadFileAssetPath(thread, srcPath);
  } catch (failure) {
    return { ok: false, error: failureMessage(failure) };
  }
  const { err, res } = await client.getBlob(address, signal && { signal });
  if (err) return { ok: false, error: toBridgeError(err).message };
  deviceAdapter.saveFile(res.blob, suggestedName || srcPath.split('/').at(-1) || 'file');
  return { ok: true, cancelled: false };
}
