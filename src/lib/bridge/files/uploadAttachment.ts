import { formatBytes } from '#lib/core/numberTexts.ts';
import { currentLocale, translate } from '#lib/core/translate.svelte.ts';
import { fillAddress } from '../channels/address.ts';
import type { PageTools } from '../channels/pageChannel.ts';
import { recordFileRoute, type RecordedFile } from '../channels/threadFiles.ts';
import { toBridgeError } from '../failures/bridgeError.ts';
import { uploadPlace } from '../wire/uploadPlace.ts';
import { LARGEST_FILE } from './blobRoutes.ts';
import { storeBlob } from './storeBlob.ts';

/** A file that somebody hands over; its bytes are the buffer itself, no view of one. */
interface Upload {
  bytes: ArrayBuffer;
  name?: string;
  mimeType?: string;
  /** The conversation that it is for; a new one takes its files along when it starts. */
  threadId?: string;
}

/** A file that the service has, as a message names it. */
export interface UploadedAttachment {
  name: string;
  mimeType: string;
  size: number;
  sha256: string;
  /** Within the conversation, when it is for one. */
  relPath?: string;
}

export type UploadAnswer =
  { ok: true; attachment: UploadedAttachment } | { ok: false; error: string };

export async function uploadAttachment(
  { bytes, name = 'file', mimeType = 'application/octet-stream', threadId }: Partial<Upload>,
  { client, signal }: PageTools,
): Promise<UploadAnswer> {
  if (!(bytes instanceof ArrayBuffer)) {
    return { ok: false, error: 'attachment:upload requires bytes' };
  }
  const size = bytes.byteLength;
  if (size > LARGEST_FILE) {
    const max = formatBytes(LARGEST_FILE, currentLocale());
    return { ok: false, error: translate('fileDrop.refusedSize', { file: name, max }) };
  }
  const stored = await storeBlob(client, bytes, mimeType, signal && { signal });
  if (!stored.ok) return stored;
  const { sha256 } = stored;
  const attachment = { name, mimeType, size, sha256 };
  if (!threadId) return { ok: true, attachment };
  const relPath = uploadPlace(sha256, name);
  const file = { threadId, relPath, sha256, sizeBytes: size, mimeType };
  const recorded = await recordThreadFile(client, file, signal);
  return recorded.ok ? { ok: true, attachment: { ...attachment, relPath } } : recorded;
}

/** Gives bytes that the service has a place in a conversation. */
export async function recordThreadFile(
  client: PageTools['client'],
  { threadId, ...file }: RecordedFile,
  signal: AbortSignal | undefined,
): Promise<{ ok: true } | { ok: false; error: string }> {
  const path = fillAddress(recordFileRoute.address, { threadId });
  const { err } = await client.post(path, file, signal && { signal });
  return err ? { ok: false, error: toBridgeError(err).message } : { ok: true };
}
