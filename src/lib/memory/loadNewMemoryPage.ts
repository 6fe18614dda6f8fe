import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { settleLoad } from '#lib/loading/settledLoad.ts';
import { readMemoryIdentity } from './memoryClient.svelte.ts';

/** Links are completed and looked up in the name of the person. Saving asks for it again. */
export async function loadNewMemoryPage({ fetch }: Pick<LoadEvent, 'fetch'>): Promise<void> {
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (bridge) await settleLoad(readMemoryIdentity(bridge));
}
