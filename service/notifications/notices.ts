import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { TestOutcome, WireNotice } from '#lib/agenda/channels.ts';
import type {
  NotificationChannel,
  NotificationTopic,
} from '#lib/bridge/notices/notificationsContract.ts';
import type { FiledItem } from '../area/filedItem.ts';
import type { Account } from '../common/accounts.ts';
import type { Service } from '../common/service.ts';
import { canMail, mailTest, planMails } from './noticeMails.ts';
import { channelsOf, isQuiet, prefs } from './prefs.ts';
import { pushDevices, pushToAll } from './pushDevices.ts';
import { notices, tellStatus, wireNotice, type StoredNotice } from './storedNotices.ts';

export interface Notice {
  topic: NotificationTopic;
  title: string;
  /** The page that it is about, as a path. */
  url: string;
  /** Stays in the person's inbox, whatever they chose to be told. */
  item?: FiledItem;
}

/** How many are kept of an account. */
const KEPT = 200;
/** A page in sight tells a notice at once; only what nobody saw there is pushed. */
const HEAD_START_MS = 4_000;
/** Tells a person of something in their language, in the ways that they chose for its topic. */
export function notify(service: Service, accountId: string, { item, ...notice }: Notice): void {
  file(service, accountId, item);
  const { data: wanted } = prefs.read(service, accountId);
  const { in_app: inApp, web_push: mayPush, email } = channelsOf(wanted, notice.topic);
  const push =
    mayPush &&
    !isQuiet(service, accountId, wanted) &&
    pushDevices.all(service, accountId).length > 0;
  const mail = email && canMail(service, accountId);
  if (!inApp && !push && !mail) return;
  const [words] = service.handedIn.flatMap(({ notices }) => notices?.[notice.topic] ?? []);
  const { id } = store(service, accountId, {
    ...notice,
    body: words?.[resolveLocale(service.accounts.find(accountId)?.locale)] ?? '',
    inApp,
    push: push ? 'pending' : 'none',
    mail: mail ? 'waiting' : 'none',
  });
  if (mail) planMails(service, accountId);
  if (!push) return;
  const wait = service.instant || !inApp ? 0 : HEAD_START_MS;
  service.database.afterCommit(() => {
    setTimeout(() => void deliver(service, accountId, id), wait).unref();
  });
}

/** In the person's list whatever they chose: what touches their rights. */
export function notifyAlways(
  service: Service,
  accountId: string,
  { item, ...notice }: Notice & { body: string },
): void {
  file(service, accountId, item);
  store(service, accountId, { ...notice, inApp: true, push: 'none', mail: 'none' });
}

function file(service: Service, accountId: string, item: FiledItem | undefined): void {
  if (item) for (const { onNotice } of service.handedIn) onNotice?.(service, accountId, item);
}

/** Sends a notice through one channel, whatever the person chose. */
export async function testChannel(
  service: Service,
  account: Account,
  channel: NotificationChannel,
  words: { title: string; body: string },
): Promise<TestOutcome> {
  if (channel === 'email') return mailTest(service, account.id, words);
  const notice = { ...words, topic: '', url: null, push: 'none', mail: 'none' } as const;
  if (channel === 'in_app') {
    store(service, account.id, { ...notice, inApp: true });
    return 'sent';
  }
  if (channel !== 'web_push') return 'unavailable';
  const { id } = store(service, account.id, { ...notice, inApp: false });
  const { devices, taken } = await pushToAll(service, account, {
    ...words,
    id,
    tag: id,
    url: '/settings/notifications',
  });
  if (devices === 0) return 'no_device';
  return taken > 0 ? 'sent' : 'failed';
}

/** The newest first. */
export function listNotices(service: Service, accountId: string, limit: number): WireNotice[] {
  return newestFirst(service, accountId).slice(0, limit).map(wireNotice);
}

/** Answers how many of them were unread. */
export function markRead(service: Service, accountId: string, ids: readonly string[]): number {
  return service.database.transaction(() => {
    const unread = [...new Set(ids)].filter(
      (id) => notices.find(service, accountId, id)?.data.readAt === null,
    );
    const readAt = service.clock.now();
    for (const id of unread) {
      notices.change(service, accountId, id, (notice) => ({ ...notice, readAt }));
    }
    if (unread.length > 0) tellStatus(service, accountId);
    return unread.length;
  });
}

function store(
  service: Service,
  accountId: string,
  notice: Omit<StoredNotice['data'], 'readAt'>,
): StoredNotice {
  return service.database.transaction(() => {
    for (const { id, data } of newestFirst(service, accountId).slice(KEPT - 1)) {
      if (data.mail !== 'waiting') notices.remove(service, accountId, id);
    }
    const stored = notices.create(service, accountId, { ...notice, readAt: null });
    if (notice.push === 'pending') tellStatus(service, accountId);
    return stored;
  });
}

async function deliver(service: Service, accountId: string, id: string): Promise<void> {
  if (service.stopping.aborted) return;
  const account = service.accounts.find(accountId);
  const notice = notices.find(service, accountId, id);
  if (!account || !notice) return;
  const { title, body, url, readAt } = notice.data;
  let push: StoredNotice['data']['push'] = 'none';
  if (readAt === null) {
    const message = { title, body, tag: id, id, ...(url !== null && { url }) };
    push = (await pushToAll(service, account, message)).taken > 0 ? 'sent' : 'failed';
    if (service.stopping.aborted) return;
  }
  service.database.transaction(() => {
    notices.change(service, accountId, id, (stored) => ({ ...stored, push }));
    tellStatus(service, accountId);
  });
}

function newestFirst(service: Service, accountId: string): StoredNotice[] {
  return notices.all(service, accountId).toSorted((one, other) => other.createdAt - one.createdAt);
}
