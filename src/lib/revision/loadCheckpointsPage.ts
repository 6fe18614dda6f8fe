import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_CHECKPOINTS, DEP_REVISION } from '#lib/core/loadKeys.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import type { Checkpoint, CheckpointSummary, Deck } from './records.ts';

export interface CheckpointsPageData {
  checkpoints: Checkpoint[];
  decks: Deck[];
  summary: CheckpointSummary | null;
  /** Why the lists could not be read. */
  error: string | null;
}

export async function loadCheckpointsPage({
  fetch,
  depends,
}: Pick<LoadEvent, 'fetch' | 'depends'>): Promise<CheckpointsPageData> {
  depends(DEP_CHECKPOINTS, DEP_REVISION);
  const empty: CheckpointsPageData = { checkpoints: [], decks: [], summary: null, error: null };
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return empty;
  try {
    const [checkpoints, decks, summary] = await Promise.all([
      bridge.invoke('checkpoints:list', {}),
      bridge.invoke('decks:list', {}),
      bridge.invoke('checkpoints:summary', {}).catch(() => null),
    ]);
    return { checkpoints, decks: decks.filter(({ mine }) => mine), summary, error: null };
  } catch (failure) {
    return { ...empty, error: loadErrorText(failure) };
  }
}
