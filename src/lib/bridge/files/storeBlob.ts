import * as v from 'valibot';
import { translate } from '#lib/core/translate.svelte.ts';
import type { ApiFailure } from '../api/apiResult.ts';
import { sha256Hex } from '../api/hex.ts';
import type { WebApiClient } from '../api/webApiClient.ts';
import { fillAddress } from '../channels/address.ts';
import { toBridgeError } from '../failures/bridgeError.ts';
import { failureMessage, failureReason } from '../failures/failure.ts';
import { whenOnline } from '../live/online.ts';
import { awaitBlobVerified, type StoredBlob } from './awaitBlobVerified.ts';
import {
  BLOB_DIGEST_MISMATCH,
  BLOB_HELD,
  BLOB_VERIFYING,
  blobRoutes,
  missingSchema,
  uploadAddressSchema,
  uploadStatusSchema,
  type AnnouncedBlob,
} from './blobRoutes.ts';

type BlobClient = Pick<WebApiClient, 'get' | 'post'>;

/**
 * The waits before an upload that the network broke off begins again: the service may be starting, or
 * the browser still has to free the last large file.
 */
const PAUSES_MS = [1000, 3000, 6000];

/**
 * Puts bytes into the service's store, where their digest names them. What the store has is not sent
 * again, so an upload that broke off may simply begin anew.
 */
export async function storeBlob(
  client: BlobClient,
  bytes: ArrayBuffer,
  mimeType: string,
  { signal, pausesMs = PAUSES_MS }: { signal?: AbortSignal; pausesMs?: readonly number[] } = {},
): Promise<StoredBlob> {
  const blob = { sha256: await sha256Hex(bytes), sizeBytes: bytes.byteLength, mimeType };
  for (let again = 0; ; again += 1) {
    const outcome = await send(client, blob, bytes, signal);
    if (!('brokeOff' in outcome)) return outcome;
    const pauseMs = pausesMs[again];
    if (pauseMs === undefined || signal?.aborted) return { ok: false, error: outcome.brokeOff };
    await reconnection(pauseMs, signal);
  }
}

/** The network failed on the way; what it says of that. */
interface BrokenOff {
  brokeOff: string;
}

async function send(
  client: BlobClient,
  blob: AnnouncedBlob,
  bytes: ArrayBuffer,
  signal: AbortSignal | undefined,
): Promise<StoredBlob | BrokenOff> {
  const { sha256 } = blob;
  const stored: StoredBlob = { ok: true, sha256 };
  const options = signal && { signal };

  const check = await client.post(blobRoutes.check.address, { shas: [sha256] }, options);
  if (check.err) return failed(check.err);
  const known = v.safeParse(missingSchema, check.res);
  if (known.success && !known.output.missing.includes(sha256)) return stored;

  const { err, res } = await client.post(blobRoutes.uploadUrl.address, blob, options);
  if (err?.kind === 'conflict') {
    const reason = failureReason(err);
    if (reason === BLOB_VERIFYING) return awaitBlobVerified(client, sha256, undefined, signal);
    if (reason === BLOB_HELD) return { ok: false, error: translate('bridge.blobDigestHeld') };
  }
  if (err) return failed(err);
  const address = v.safeParse(uploadAddressSchema, res);
  if (!address.success) return { ok: false, error: 'no upload url' };
  if ('alreadyThere' in address.output) return stored;

  const { uploadUrl, uploadHeaders: headers } = address.output;
  // As a blob the bytes leave the page's memory once, whatever their size.
  const body = new Blob([bytes]);
  try {
    const put = await fetch(uploadUrl, { method: 'PUT', headers, body, signal: signal ?? null });
    if (!put.ok) return { ok: false, error: `S3 PUT failed (${put.status})` };
  } catch (error) {
    return failed({ kind: 'network', message: failureMessage(error) });
  }

  const path = fillAddress(blobRoutes.confirm.address, { sha256 });
  const confirmation = await client.post(path, {}, options);
  if (failureReason(confirmation.err) === BLOB_DIGEST_MISMATCH) {
    return { ok: false, error: translate('bridge.blobDigestMismatch') };
  }
  if (confirmation.err) return failed(confirmation.err);
  const status = v.safeParse(uploadStatusSchema, confirmation.res);
  const verifying = status.success && status.output.state === 'verifying';
  return verifying ? awaitBlobVerified(client, sha256, status.output, signal) : stored;
}

function failed(failure: ApiFailure): StoredBlob | BrokenOff {
  const { message } = toBridgeError(failure);
  return failure.kind === 'network' ? { brokeOff: message } : { ok: false, error: message };
}

/** Resolves after the pause and once the device is online, or as soon as the signal fires. */
function reconnection(pauseMs: number, signal: AbortSignal | undefined): Promise<void> {
  return new Promise((resolve) => {
    let stopWaiting = () => {};
    const timer = setTimeout(() => {
      stopWaiting = whenOnline(end);
    }, pauseMs);
    signal?.addEventListener('abort', end);
    function end() {
      clearTimeout(timer);
      stopWaiting();
      signal?.removeEventListener('abort', end);
      resolve();
    }
  });
}
