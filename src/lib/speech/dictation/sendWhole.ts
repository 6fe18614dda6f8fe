import { TAKE_UPLOAD_TIMEOUT_MS } from '../recording/uploadTake.ts';
import { takeUploader, type TakeUploadAnswer } from '../takeUploader.ts';

/** Sends a recording as a whole; `seconds` when it has ended. Null without a connection or an answer. */
export async function sendWhole(
  sound: Blob,
  seconds: number | null,
  stopped: AbortSignal,
): Promise<TakeUploadAnswer | null> {
  const upload = {
    bytes: sound,
    contentType: sound.type,
    mode: seconds === null ? 'preview' : 'final',
    takeId: null,
    takeOffset: 0,
    seconds,
  } as const;
  const signal = AbortSignal.any([stopped, AbortSignal.timeout(TAKE_UPLOAD_TIMEOUT_MS)]);
  try {
    return await takeUploader()(upload, signal);
  } catch {
    // Whoever asked tries again.
    return null;
  }
}
