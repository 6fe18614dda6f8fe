import type { LoadEvent } from '@sveltejs/kit';
import type { RecentFile } from '#lib/artifacts/records.ts';
import { failureMessage } from '#lib/bridge/failures/failure.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_LIBRARY } from '#lib/core/loadKeys.ts';
import { libraryHref } from '#lib/core/routes/library.ts';
import { inTimeToOpen, type OpeningRead } from '#lib/loading/opensInTime.svelte.ts';

export interface LibraryHomeData {
  recents: { items: readonly RecentFile[]; error: string | null } | null;
  /** How many documents the person has; null when that is not known, as the next one. */
  mineTotal: number | null;
  pinnedTotal: number | null;
}

const HOME_RECENTS = 7;

export async function libraryHomeLoad({
  fetch,
  depends,
}: Pick<LoadEvent, 'fetch' | 'depends'>): Promise<{ opening: OpeningRead<LibraryHomeData> }> {
  depends(DEP_LIBRARY);
  return { opening: await inTimeToOpen(libraryHref(), readHome(fetch)) };
}

async function readHome(fetch: LoadEvent['fetch']): Promise<LibraryHomeData> {
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { recents: null, mineTotal: null, pinnedTotal: null };
  const [recents, mine] = await Promise.allSettled([
    bridge.invoke('library:recents', { limit: HOME_RECENTS }),
    bridge.invoke('artifact:list', { limit: 1, total: true }),
  ]);
  return {
    recents:
      recents.status === 'fulfilled'
        ? { items: recents.value.items, error: null }
        : { items: [], error: failureMessage(recents.reason) || String(recents.reason) },
    mineTotal: mine.status === 'fulfilled' ? mine.value.total : null,
    pinnedTotal: mine.status === 'fulfilled' ? (mine.value.counts?.pinned ?? null) : null,
  };
}
