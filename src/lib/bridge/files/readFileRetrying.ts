import { getBridge } from '../access/getBridge.ts';
import { failureMessage } from '../failures/failure.ts';
import { currentThreadId } from './fileOperations.ts';
import type { ReadText } from './readText.ts';
import type { ThreadFileFailure } from './threadFileFailure.ts';

/** Why there is nothing, or nothing yet. */
export interface FailedTry extends Omit<ThreadFileFailure, 'pending'> {
  /** It is on its way. */
  pending: boolean;
  /** Another try follows by itself. */
  retrying: boolean;
  retryable: boolean;
}

export type Tried<Found> = Found | FailedTry;

interface TryOptions {
  /** Ends the tries. */
  signal?: AbortSignal | undefined;
}

/** After these pauses it is tried again, and then whenever a run ends. */
const RETRY_DELAYS_MS = [1500, 3000, 5000];

/**
 * Reads a text. One that is still on its way is read again until it is there: `onLater` hears once of
 * that, or of what stands in its way.
 */
export function readFileRetrying(
  path: string,
  onLater: (read: Tried<ReadText>) => void,
  { threadId = currentThreadId(), signal }: TryOptions & { threadId?: string | null } = {},
): Promise<Tried<ReadText>> {
  const asked = { path, ...(threadId !== null && { threadId }) };
  return tryWhilePending(() => getBridge().invoke('file:read', asked), onLater, { signal });
}

/** Asks for something of a file in the same way. */
export async function tryWhilePending<Found extends { ok: true }>(
  ask: () => Promise<Found | ThreadFileFailure>,
  onLater: (answer: Tried<Found>) => void,
  { signal }: TryOptions = {},
): Promise<Tried<Found>> {
  const attempt = async (step: number): Promise<Tried<Found>> => {
    const answer = await ask().catch((failure: unknown): ThreadFileFailure => ({
      ok: false,
      error: failureMessage(failure),
    }));
    if (answer.ok) return answer;
    const pending = answer.pending === true;
    const retrying = pending && !signal?.aborted;
    if (retrying) afterPause(step, signal, (next) => void goOn(next));
    return { ...answer, pending, retrying, retryable: answer.retryable === true || pending };
  };
  const goOn = async (step: number) => {
    const answer = await attempt(step);
    if (!signal?.aborted && (answer.ok || !answer.retrying)) onLater(answer);
  };
  return attempt(0);
}

function afterPause(step: number, signal: AbortSignal | undefined, goOn: (step: number) => void) {
  const delay = RETRY_DELAYS_MS[step];
  const end = delay === undefined ? atEndOfRun(() => goOn(0)) : after(delay, () => goOn(step + 1));
  signal?.addEventListener('abort', end, { once: true });
}

function after(delay: number, act: () => void): () => void {
  const timer = setTimeout(act, delay);
  return () => clearTimeout(timer);
}

function atEndOfRun(act: () => void): () => void {
  const stop = getBridge().on('agent:done', () => {
    stop();
    act();
  });
  return stop;
}
