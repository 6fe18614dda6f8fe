import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_ACTIVITY } from '#lib/core/loadKeys.ts';
import { fetchMailView, type MailView } from '#lib/area/mailView.ts';
import type { MailConversation, MailMessage } from '#lib/mail/records.ts';
import { isPendingDraft } from './isPendingDraft.ts';
import { effectiveKind, itemDocuments, mailMoves } from './items/activityItemReaders.ts';
import type { ActivityListData } from './loadActivityList.ts';
import type { DocumentPreview } from './pane/documentPreview.ts';
import { readEditions } from './pane/editions.ts';
import type { ActivityItem, ActivityPage } from './records.ts';

/** Of an item that is about one mail. */
interface OpenMail {
  openMessage: MailMessage | null;
  /** All that answer each other, this one among them. */
  openConversation: MailConversation | null;
  mailView: MailView | null;
}

const NO_MAIL: OpenMail = { openMessage: null, openConversation: null, mailView: null };

export interface OpenItemData extends OpenMail {
  openRow: ActivityItem | null;
  openDocument: DocumentPreview | null;
  /** What the same task has left before and since. */
  openEditions: ActivityPage | null;
  /** The mail that an open draft answers; nothing waits for it. */
  openOriginal: Promise<MailMessage | null> | null;
}

type Event = Pick<LoadEvent, 'url' | 'fetch' | 'depends'> & {
  parent(): Promise<Pick<ActivityListData, 'results'>>;
};

export async function loadOpenItem({ url, fetch, depends, parent }: Event): Promise<OpenItemData> {
  const id = url.searchParams.get('open');
  const schedule = url.searchParams.get('schedule');
  const none: OpenItemData = {
    ...NO_MAIL,
    openRow: null,
    openDocument: null,
    openEditions: null,
    openOriginal: null,
  };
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
  const [openMail, openDocument, openEditions] = await Promise.all([
    readMail(bridge, openRow),
    previewOf(bridge, openRow),
    // Whoever opens an item by its address alone learns only now which task it is of.
    editions.then((page) => page ?? editionsOf(openRow.sourceScheduleId)),
    code,
  ]);
  const openOriginal = readOriginal(bridge, openRow);
  return { ...openMail, openRow, openDocument, openEditions, openOriginal };
}

/** Few items bring a document, and most people open the list first. */
async function previewOf(bridge: RouteBridge, item: ActivityItem): Promise<DocumentPreview | null> {
  if (itemDocuments(item).length === 0) return null;
  const { documentPreview } = await import('./pane/documentPreview.ts');
  return documentPreview(bridge, item);
}

/** Each may fail alone: the item still says what it says. */
async function readMail(bridge: RouteBridge, item: ActivityItem): Promise<OpenMail> {
  // Of several that were filed away, none stands for the others.
  if (effectiveKind(item) !== 'mail' && mailMoves(item)?.count !== 1) return NO_MAIL;
  const { id } = item;
  const [openMessage, openConversation, mailView] = await Promise.all([
    bridge.invoke('cadence:message', { id }).catch(() => null),
    bridge.invoke('cadence:conversation', { id }).catch(() => null),
    fetchMailView().catch(() => null),
  ]);
  return { openMessage, openConversation, mailView };
}

let lastOriginal: { id: string; message: Promise<MailMessage | null> } | undefined;

/** Read once, however often the draft changes: its mailbox may be slow. */
function readOriginal(bridge: RouteBridge, item: ActivityItem): Promise<MailMessage | null> | null {
  const { id, payload } = item;
  if (!isPendingDraft(item) || !payload['inReplyTo']) return null;
  if (lastOriginal?.id !== id) {
    const message = bridge.invoke('cadence:original', { id }).catch(() => {
      lastOriginal = undefined;
      return null;
    });
    lastOriginal = { id, message };
  }
  return lastOriginal.message;
}
