import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import type { CheckpointAttempt } from './records.ts';

export interface AttemptPageData {
  /** Null when it could not be read. */
  attempt: CheckpointAttempt | null;
  error: string | null;
}

export async function loadAttemptPage(
  { fetch, setHeaders }: Pick<LoadEvent, 'fetch' | 'setHeaders'>,
  attemptId: string,
): Promise<AttemptPageData> {
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { attempt: null, error: null };
  try {
    return { attempt: await bridge.invoke('checkpoints:attempt', { attemptId }), error: null };
  } catch (failure) {
    raiseLoadFailure('attempt', failure, { onServer: typeof window === 'undefined', setHeaders });
    return { attempt: null, error: loadErrorText(failure) };
  }
}
