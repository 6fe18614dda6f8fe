import type { LoadEvent } from '@sveltejs/kit';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_LIBRARY } from '#lib/core/loadKeys.ts';
import { inTimeToOpen } from '#lib/loading/opensInTime.svelte.ts';
import { gatherPages } from '#lib/loading/paging.ts';
import type { TrashSort } from './listing.ts';
import { LIST_CALL_MAX, LIST_PAGE, type ListUrlState } from './listUrlState.ts';
import type { LibraryTrashRow } from './records.ts';
import { trashList } from './trash/trashList.ts';

export interface TrashListing {
  items: readonly LibraryTrashRow[];
  total: number;
  /** The service has further ones. */
  more: boolean;
  failed: boolean;
  /** When the list was read; what was deleted since is spared when the trash is emptied. */
  asOf: string | null;
}

export interface TrashData extends TrashListing {
  /** The list, where it comes after the page has opened. */
  late: Promise<TrashListing> | null;
}

const NOTHING: TrashListing = { items: [], total: 0, more: false, failed: false, asOf: null };

export async function loadTrash({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<TrashData> {
  depends(DEP_LIBRARY);
  const state = trashList.read(url.searchParams);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge || !isChannelAvailable('artifact:listTrash')) return { ...NOTHING, late: null };
  const { read, late } = await inTimeToOpen(url.pathname, readTrash(bridge, state));
  return { ...(read ?? NOTHING), late };
}

async function readTrash(
  bridge: RouteBridge,
  { sort, dir, kind, start }: ListUrlState<TrashSort>,
): Promise<TrashListing> {
  const request = { sort, dir, ...(kind !== null && { kind }) };
  let asOf: string | null = null;
  try {
    const { rows, last } = await gatherPages(
      async (limit, after) => {
        const page = { limit, ...(after !== undefined && { after }) };
        const answer = await bridge.invoke('artifact:listTrash', { ...request, ...page });
        asOf ??= answer.asOf;
        return { ...answer, rows: answer.items };
      },
      start + LIST_PAGE,
      LIST_CALL_MAX,
    );
    return { items: rows, total: last.total, more: last.next !== null, failed: false, asOf };
  } catch {
    // The page says so, and why is of no help there.
    return { ...NOTHING, failed: true };
  }
}
