import type { WrittenTake } from '../recording/uploadTake.ts';
import { sendWhole } from './sendWhole.ts';

/** The waits before a take is sent again, unless the service asks for another one. */
const PAUSES_SECONDS = [2, 5, 10];
const LONGEST_PAUSE_SECONDS = 30;

/** How one sending of a take went; without `written`, it failed. */
interface Attempt {
  written: WrittenTake | null;
  retryAfterSeconds?: number | undefined;
  /** It will never be taken. */
  isRefused?: boolean;
}

export interface SpokenTake {
  sound: Blob;
  seconds: number;
}

/** Has a take written down, patiently; null when that failed each time. */
export async function writeDown(
  take: SpokenTake,
  stopped: AbortSignal,
  firstAttempt: () => Promise<Attempt> = () => writeOnce(take, stopped),
): Promise<WrittenTake | null> {
  let attempt = await firstAttempt();
  for (const pause of PAUSES_SECONDS) {
    if (attempt.written || attempt.isRefused) break;
    const seconds = Math.min(attempt.retryAfterSeconds ?? pause, LONGEST_PAUSE_SECONDS);
    await pauseFor(seconds * 1000, stopped);
    if (stopped.aborted) break;
    attempt = await writeOnce(take, stopped);
  }
  return attempt.written;
}

/** Has a take written down, if that works at once. */
export async function writeOnce(
  { sound, seconds }: SpokenTake,
  stopped: AbortSignal,
): Promise<Attempt> {
  const answer = await sendWhole(sound, seconds, stopped);
  if (!answer) return { written: null };
  const { status, text = '', cut = false, retryAfterSeconds } = answer;
  if (status >= 200 && status < 300) return { written: { text: text.trim(), cut } };
  return { written: null, retryAfterSeconds, isRefused: FOR_GOOD.has(status) };
}

/** The sound itself is refused, so that it makes no difference when it comes. */
const FOR_GOOD = new Set([400, 413, 415, 422]);

function pauseFor(milliseconds: number, stopped: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    const end = () => {
      clearTimeout(timer);
      stopped.removeEventListener('abort', end);
      resolve();
    };
    const timer = setTimeout(end, milliseconds);
    stopped.addEventListener('abort', end);
    if (stopped.aborted) end();
  });
}
