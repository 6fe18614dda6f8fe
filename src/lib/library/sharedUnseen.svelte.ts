import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import { readIfServed } from '#lib/loading/readIfServed.ts';

/** How many things others have shared that the person has not seen. */
export const sharedUnseen = createStateSlot('shared-unseen', 0);

/** After a failure the last number stays. */
export async function readSharedUnseen(fetch: typeof globalThis.fetch): Promise<void> {
  await bridgeReady;
  const unseen = await readIfServed(loadBridge(fetch), 'library:sharedUnseen', (bridge) =>
    bridge.invoke('library:sharedUnseen', {}),
  );
  if (unseen?.ok) sharedUnseen.set(unseen.value.count);
}
