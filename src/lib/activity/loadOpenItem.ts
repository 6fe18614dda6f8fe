import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_ACTIVITY } from '#lib/core/loadKeys.ts';
import { itemDocuments } from './items/activityItemReaders.ts';
import type { ActivityListData } from './loadActivityList.ts';
import type { DocumentPreview } from './pane/documentPreview.ts';
import { readEditions } from './pane/editions.ts';
import type { ActivityItem, ActivityPage } from './records.ts';

export interface OpenItemData {
  openRow: ActivityItem | null;
  openDocument: DocumentPreview | null;
  /** What the same task has left before and since. */
  openEditions: ActivityPage | null;
}

type Event = Pick<LoadEvent, 'url' | 'fetch' | 'depends'> & {
  parent(): Promise<Pick<ActivityListData, 'results'>>;
};

export async function loadOpenItem({ url, fetch, depends, parent }: Event): Promise<OpenItemData> {
  const id = url.searchParams.get('open');
  const schedule = url.searchParams.get('schedule');
  const none: OpenItemData = { openRow: null, openDocument: null, openEditions: null };
  if (!id) return none;
  depends(DEP_ACTIVITY);
  // What shows it is fetched meanwhile; the page says so when that does not come.
  const code = import('./pane/ItemPane.svelte').catch(() => undefined);
  const { results } = await parent();
  const listed = results.find((item) => item.id === id);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { ...none, openRow: listed ?? null };
  const editionsOf = async (scheduleId: string | null) =>
    scheduleId === null ? null : readEditions(bridge, scheduleId).catch(() => null);
  const editions = editionsOf(listed ? listed.sourceScheduleId : schedule);
  const openRow =
    listed ??
    (await editions)?.rows.find((item) => item.id === id) ??
    (await bridge.invoke('cadence:get', { id }).catch(() => null));
  if (!openRow) return { ...none, openEditions: await editions };
  const [openDocument, openEditions] = await Promise.all([
    previewOf(bridge, openRow),
    // Whoever opens an item by its address alone learns only now which task it is of.
    editions.then((page) => page ?? editionsOf(openRow.sourceScheduleId)),
    code,
  ]);
  return { openRow, openDocument, openEditions };
}

/** Few items bring a document, and most people open the list first. */
async function previewOf(bridge: RouteBridge, item: ActivityItem): Promise<DocumentPreview | null> {
  if (itemDocuments(item).length === 0) return null;
  const { documentPreview } = await import('./pane/documentPreview.ts');
  return documentPreview(bridge, item);
}
