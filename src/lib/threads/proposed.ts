import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import { PATIENCE_MS, within } from '#lib/core/within.ts';
import type { Proposed } from '#lib/bridge/channels/proposed.ts';

/** What agents can do while there is no language model; null with one, and until somebody has asked. */
const proposed = createStateSlot<Proposed['requests']>('proposed-requests', null);

export const getProposed = () => proposed.get();

/** For the load of the start page: the first one waits for a moment, so that nothing moves once it stands. */
export async function proposedInTime(fetch: typeof globalThis.fetch): Promise<void> {
  const reading = readProposed(fetch);
  if (!proposed.known) await within(PATIENCE_MS, reading);
}

/** Never rejects: the page stands without them. */
export async function readProposed(fetch = globalThis.fetch): Promise<void> {
  await bridgeReady;
  // Whoever has to sign in first is on the way there.
  if (!createTokenStore().isSignedIn()) return;
  try {
    const answer = await loadBridge(fetch)?.invoke('agent:proposed', { locale: currentLocale() });
    if (!answer) return;
    // What shows them then stands with the page.
    if (answer.requests) await import('./start/ProposedRequests.svelte');
    proposed.set(answer.requests);
  } catch {
    // A later visit asks again.
  }
}
