import { hasBridge } from '#lib/bridge/access/getBridge.ts';
import { waitForPendingWrites } from '#lib/bridge/device/unsavedWork.ts';
import type { FileAccessReason } from '#lib/bridge/failures/failure.ts';
import { readFileRetrying, type Tried } from '#lib/bridge/files/readFileRetrying.ts';
import type { ReadText } from '#lib/bridge/files/readText.ts';

export type OpenedText =
  | { phase: 'loading' }
  /** An agent is still to hand it over. */
  | { phase: 'arriving' }
  | { phase: 'unavailable'; retryable: boolean; reason?: FileAccessReason | undefined }
  | { phase: 'shown'; read: ReadText };

/** Reads the text of a file; what becomes of it afterwards is up to whoever shows it. */
export function openedText(place: () => { threadId: string | null; path: string }) {
  let state = $state.raw<OpenedText>({ phase: 'loading' });
  let tries = $state(0);

  $effect(() => {
    void tries;
    const { threadId, path } = place();
    state = { phase: 'loading' };
    const leaving = new AbortController();
    const { signal } = leaving;
    const tell = (answer: Tried<ReadText>) => {
      if (!signal.aborted) state = stateOf(answer);
    };
    const read = async () => {
      if (!hasBridge()) throw new Error('bridge unavailable');
      // The person may have written in it a moment ago.
      await waitForPendingWrites();
      return readFileRetrying(path, tell, { threadId, signal });
    };
    read().then(tell, (failure: unknown) => {
      console.warn('[markdown-viewer]', path, failure);
      if (!signal.aborted) state = { phase: 'unavailable', retryable: true };
    });
    return () => leaving.abort();
  });

  return {
    get state() {
      return state;
    },
    /** Reads it anew. */
    retry() {
      tries += 1;
    },
  };
}

function stateOf(answer: Tried<ReadText>): OpenedText {
  if (answer.ok) return { phase: 'shown', read: answer };
  const { pending, retryable, reason } = answer;
  return pending ? { phase: 'arriving' } : { phase: 'unavailable', retryable, reason };
}
