import type { UploadStatus } from './blobRoutes.ts';

/** What one look at an upload gave. */
export type StatusRead = { status: UploadStatus } | { refused: string } | { failed: string };

export type VerificationWait =
  | { confirmed: true }
  | {
      confirmed: false;
      /** "deadline", "transport", or the word with which the service refused. */
      reason: string;
      /** The last failure on the way; empty when there was none. */
      message: string;
    };

interface WaitOptions {
  deadlineMs: number;
  retryMs?: number;
  now?: () => number;
  onProgress?: (status: UploadStatus) => void;
}

/** The service holds each look for so many seconds at most, unless it has something to tell. */
export const STATUS_WAIT_SECONDS = 20;

/** Waits until the service has looked at the whole content of an upload. */
export async function waitWhileVerifying(
  status: UploadStatus,
  read: (waitSeconds: number) => Promise<StatusRead>,
  { deadlineMs, retryMs = 2000, now = Date.now, onProgress }: WaitOptions,
): Promise<VerificationWait> {
  const deadline = now() + deadlineMs;
  let current = status;
  let message = '';
  while (current.state === 'verifying') {
    onProgress?.(current);
    if (now() >= deadline) {
      return { confirmed: false, reason: message === '' ? 'deadline' : 'transport', message };
    }
    const answer = await read(STATUS_WAIT_SECONDS);
    if ('refused' in answer) return { confirmed: false, reason: answer.refused, message };
    if ('failed' in answer) {
      message = answer.failed;
      await new Promise((resolve) => setTimeout(resolve, retryMs));
    } else {
      message = '';
      current = answer.status;
    }
  }
  return { confirmed: true };
}
