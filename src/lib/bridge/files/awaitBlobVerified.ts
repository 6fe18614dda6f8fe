import * as v from 'valibot';
import { translate } from '#lib/core/translate.svelte.ts';
import type { WebApiClient } from '../api/webApiClient.ts';
import { fillAddress } from '../channels/address.ts';
import { failureReason } from '../failures/failure.ts';
import {
  BLOB_DIGEST_MISMATCH,
  blobRoutes,
  uploadStatusSchema,
  type UploadStatus,
} from './blobRoutes.ts';
import { waitWhileVerifying, type StatusRead } from './waitWhileVerifying.ts';

/** Bytes that lie at the service, or a sentence that says why they do not. */
export type StoredBlob = { ok: true; sha256: string } | { ok: false; error: string };

const DEADLINE_MS = 10 * 60 * 1000;
/** What an answer may take beside the time for which the service holds it. */
const ANSWER_SECONDS = 15;

/** Waits for an upload whose content the service still looks at. */
export async function awaitBlobVerified(
  client: Pick<WebApiClient, 'get'>,
  sha256: string,
  status: UploadStatus | undefined,
  signal?: AbortSignal,
): Promise<StoredBlob> {
  const path = fillAddress(blobRoutes.status.address, { sha256 });
  const begun = { state: 'verifying', sha256, sizeBytes: 0, verifiedBytes: 0, queued: false };

  async function read(waitSeconds: number): Promise<StatusRead> {
    const { err, res } = await client.get(path, {
      extraHeaders: { Prefer: `wait=${waitSeconds}` },
      maxAttempts: 1,
      timeoutMs: (waitSeconds + ANSWER_SECONDS) * 1000,
      ...(signal && { signal }),
    });
    if (signal?.aborted) return { refused: 'aborted' };
    if (failureReason(err) === BLOB_DIGEST_MISMATCH) return { refused: BLOB_DIGEST_MISMATCH };
    if (err?.kind === 'not_found') return { refused: 'not_found' };
    if (err) return { failed: err.message };
    const answer = v.safeParse(uploadStatusSchema, res);
    return answer.success ? { status: answer.output } : { failed: 'unreadable_upload_status' };
  }

  const wait = await waitWhileVerifying(status ?? begun, read, { deadlineMs: DEADLINE_MS });
  if (wait.confirmed) return { ok: true, sha256 };
  const damaged = wait.reason === BLOB_DIGEST_MISMATCH;
  const error = damaged ? 'bridge.blobDigestMismatch' : 'bridge.blobVerifyUnfinished';
  return { ok: false, error: translate(error) };
}
