import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_LIBRARY, DEP_SHARED_WITH_ME } from '#lib/core/loadKeys.ts';
import { sharedWithMeHref } from '#lib/core/routes/library.ts';
import { LIST_CALL_MAX, LIST_PAGE, listUrlState } from '#lib/library/listUrlState.ts';
import { gatherPages } from '#lib/loading/paging.ts';
import { listSharedWithMe } from './accessChannels.ts';
import { SHARED_SORTS, type SharedWithMe } from './channels.ts';

export const sharedListState = listUrlState({
  sorts: SHARED_SORTS,
  defaultSort: 'shared',
  ascending: ['name'],
  path: sharedWithMeHref,
});

export interface SharedWithMeData extends Pick<SharedWithMe, 'items' | 'folders' | 'total'> {
  /** The service has further rows. */
  more: boolean;
  failed: boolean;
}

const NOTHING: SharedWithMeData = { items: [], folders: [], total: 0, more: false, failed: false };

type Load = Pick<LoadEvent, 'url' | 'fetch' | 'depends'>;

export async function loadSharedWithMe({ url, fetch, depends }: Load): Promise<SharedWithMeData> {
  depends(DEP_LIBRARY, DEP_SHARED_WITH_ME);
  const { sort, dir, kind, start } = sharedListState.read(url.searchParams);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return NOTHING;
  /** Only the first page tells of folders. */
  let first: SharedWithMe | undefined;
  try {
    const { rows, last } = await gatherPages(
      async (limit, after) => {
        const query = { sort, dir, ...(kind && { kind }), limit, ...(after && { after }) };
        const { err, res } = await listSharedWithMe(query, bridge);
        if (err) throw err;
        first ??= res;
        return { ...res, rows: [...res.items] };
      },
      start + LIST_PAGE,
      LIST_CALL_MAX,
    );
    const { total } = last;
    const more = last.next !== null;
    return { items: rows, folders: first?.folders ?? [], total, more, failed: false };
  } catch {
    return { ...NOTHING, failed: true };
  }
}
