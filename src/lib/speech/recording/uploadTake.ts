import { takeUploader, type TakeUploadAnswer } from '../takeUploader.ts';
import type { MediaRecording } from './recordPiece.ts';

export const TAKE_UPLOAD_TIMEOUT_MS = 45_000;

/** After so many answers that the take is somewhere else than this page thinks, it is left alone. */
const MAX_CONFLICTS = 3;

/** Whether the service keeps takes; true until it says otherwise. */
let areHeld = true;

/** A take that the browser's recorder makes, and that goes to the service while it grows. */
export interface FallbackRecorder {
  recording: MediaRecording;
  /** Under which the service knows the take. */
  id: string;
  /** How many bytes of it the service holds. */
  sent: number;
  /** Into the dictation, when it began. */
  openedMs: number;
  /** How long it is, once it has ended. */
  seconds: number | null;
  /** A "hold" is on its way. */
  isHeld: boolean;
  /** Fires with the end of the take, which no "hold" is to hold up. */
  ended: AbortController;
  /** Fires when nobody waits for the text any more. */
  stopped: AbortSignal;
}

export interface WrittenTake {
  text: string;
  /** The service left out the end. */
  cut: boolean;
}

/**
 * "hold" brings the service what is new of a take, "final" the rest and asks what was said. Null when
 * nothing came back; what a failed "hold" did not bring comes with the next upload.
 */
export async function uploadTake(
  recorder: FallbackRecorder,
  mode: 'hold' | 'final',
): Promise<WrittenTake | null> {
  try {
    return await send(recorder, mode);
  } catch {
    // No connection, or no answer in time.
    return null;
  }
}

async function send(recorder: FallbackRecorder, mode: 'hold' | 'final') {
  const recording = recorder.recording.read();
  let asTake = areHeld;
  for (let conflicts = 0; conflicts < MAX_CONFLICTS;) {
    // A service that keeps nothing has no use for a part.
    if (!asTake && mode === 'hold') return null;
    const answer = await sendOnce(recorder, recording, mode, asTake);
    const { status, held, takeLength = 0, text = '', cut = false } = answer;
    if (status === 409 || (asTake && held === false)) {
      conflicts += 1;
      areHeld = held ?? true;
      asTake = areHeld;
      recorder.sent = takeLength;
    } else if (status === 503 && asTake && mode === 'final') {
      asTake = false;
    } else if (status < 200 || status > 299) {
      return null;
    } else {
      if (asTake) recorder.sent = recording.size;
      return mode === 'final' ? { text: text.trim(), cut } : null;
    }
  }
  return null;
}

function sendOnce(
  { id, sent, seconds, ended, stopped }: FallbackRecorder,
  recording: Blob,
  mode: 'hold' | 'final',
  asTake: boolean,
): Promise<TakeUploadAnswer> {
  const signals = [stopped, AbortSignal.timeout(TAKE_UPLOAD_TIMEOUT_MS)];
  if (mode === 'hold') signals.push(ended.signal);
  const take = {
    bytes: asTake ? recording.slice(sent) : recording,
    contentType: recording.type,
    mode,
    takeId: asTake ? id : null,
    takeOffset: asTake ? sent : 0,
    seconds: mode === 'final' ? seconds : null,
  };
  return takeUploader()(take, AbortSignal.any(signals));
}
