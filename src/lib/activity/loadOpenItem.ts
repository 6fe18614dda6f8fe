import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_ACTIVITY } from '#lib/core/loadKeys.ts';
import type { ActivityListData } from './loadActivityList.ts';
import { documentPreview, type DocumentPreview } from './pane/documentPreview.ts';
import type { ActivityItem, ActivityPage } from './records.ts';

export interface OpenItemData {
  openRow: ActivityItem | null;
  openDocument: DocumentPreview | null;
  /** What the same task has left before and since. */
  openEditions: ActivityPage | null;
}

export const EDITIONS_PAGE = 20;

type Event = Pick<LoadEvent, 'url' | 'fetch' | 'depends'> & {
  parent(): Promise<Pick<ActivityListData, 'results'>>;
};

export async function loadOpenItem({ url, fetch, depends, parent }: Event): Promise<OpenItemData> {
  const id = url.searchParams.get('open');
  const schedule = url.searchParams.get('schedule');
  const none: OpenItemData = { openRow: null, openDocument: null, openEditions: null };
  if (!id) return none;
  depends(DEP_ACTIVITY);
  const { results } = await parent();
  const listed = results.find((item) => item.id === id);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { ...none, openRow: listed ?? null };
  const editions = readEditions(bridge, listed ? listed.sourceScheduleId : schedule);
  const openRow =
    listed ??
    (await editions)?.rows.find((item) => item.id === id) ??
    (await bridge.invoke('cadence:get', { id }).catch(() => null));
  if (!openRow) return { ...none, openEditions: await editions };
  const [openDocument, openEditions] = await Promise.all([
    documentPreview(bridge, openRow),
    // Whoever opens an item by its address alone learns only now which task it is of.
    editions.then((page) => page ?? readEditions(bridge, openRow.sourceScheduleId)),
  ]);
  return { openRow, openDocument, openEditions };
}

const readEditions = async (
  bridge: RouteBridge,
  scheduleId: string | null,
): Promise<ActivityPage | null> =>
  scheduleId === null
    ? null
    : bridge.invoke('schedule:results', { scheduleId, limit: EDITIONS_PAGE }).catch(() => null);
