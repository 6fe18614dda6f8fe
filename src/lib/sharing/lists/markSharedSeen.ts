import { queueLiveInvalidation } from '#lib/bridge/live/invalidationQueue.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_SHARED_UNSEEN } from '#lib/core/loadKeys.ts';

/** The person has looked at what others gave them: it no longer counts as new. */
export async function markSharedSeen(): Promise<void> {
  try {
    await bridgeReady;
    await loadBridge(fetch)?.invoke('library:sharedSeen');
    queueLiveInvalidation([DEP_SHARED_UNSEEN]);
  } catch {
    // It counts as new until the next visit.
  }
}
