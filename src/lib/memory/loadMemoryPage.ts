import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_MEMORY } from '#lib/core/loadKeys.ts';
import { raiseAbsent, raiseLoadFailure } from '#lib/loading/pageError.ts';
import { pageEndOf, startOf } from '#lib/loading/paging.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import { readMemoryIdentity } from './memoryClient.svelte.ts';
import type { Counted, MemoryItem, MemoryRevision } from './records.ts';

const REVISIONS_PAGE = 20;

export interface MemoryPageData {
  id: string;
  /** Null without a bridge, as the revisions. */
  memory: SettledLoad<MemoryItem> | null;
  revisions: SettledLoad<Counted<MemoryRevision>> | null;
  start: number;
  /** How many revisions were asked for. */
  shown: number;
}

export async function loadMemoryPage(
  { url, fetch, depends, setHeaders }: Pick<LoadEvent, 'url' | 'fetch' | 'depends' | 'setHeaders'>,
  id: string,
): Promise<MemoryPageData> {
  depends(DEP_MEMORY);
  const start = startOf(url.searchParams.get('start'));
  const shown = pageEndOf(url, REVISIONS_PAGE, Infinity);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { id, memory: null, revisions: null, start, shown };

  let failure: unknown;
  const read = bridge.invoke('memory:get', { id }).catch((thrown: unknown) => {
    failure = thrown;
    throw thrown;
  });
  const [memory, revisions] = await Promise.all([
    settleLoad(read),
    settleLoad(bridge.invoke('memory:revisions', { id, limit: shown, total: true })),
    // Links are looked up in the name of the person; the page stands without them.
    settleLoad(readMemoryIdentity(bridge)),
  ]);
  const rest = { id, revisions, start, shown };
  if (memory.ok) {
    return { ...rest, memory: { ok: true, value: memory.value ?? raiseAbsent('memory') } };
  }
  raiseLoadFailure('memory', failure, { onServer: typeof window === 'undefined', setHeaders });
  return { ...rest, memory };
}
