import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { loadZone } from '#lib/bridge/loads/zone.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import type { Idea } from './channels.ts';

const MOST = 12;

export interface IdeasPageData {
  ideas: Idea[];
  /** They could not be read. */
  failed: boolean;
}

export async function loadIdeasPage({ fetch }: Pick<LoadEvent, 'fetch'>): Promise<IdeasPageData> {
  await bridgeReady;
  const bridge = loadBridge(fetch, loadZone());
  if (!bridge) return { ideas: [], failed: false };
  try {
    return { ideas: await bridge.invoke('ideas:list', { limit: MOST }), failed: false };
  } catch (failure) {
    console.warn('[ideas] ideas:list failed', failure);
    return { ideas: [], failed: true };
  }
}
