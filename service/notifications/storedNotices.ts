import * as v from 'valibot';
import type { WireNotice } from '#lib/agenda/channels.ts';
import { iso } from '../common/clock.ts';
import { recordKind, type Stored } from '../common/records.ts';
import type { Service } from '../common/service.ts';

const noticeSchema = v.object({
  topic: v.string(),
  title: v.string(),
  body: v.string(),
  url: v.nullable(v.string()),
  readAt: v.nullable(v.number()),
  /** Whether open pages tell it. */
  inApp: v.boolean(),
  push: v.picklist(['none', 'pending', 'sent', 'failed']),
  /** It waits until its time has come, and is pending while it leaves. */
  mail: v.optional(v.picklist(['none', 'waiting', 'pending', 'sent', 'failed']), 'none'),
});
export type StoredNotice = Stored<v.InferOutput<typeof noticeSchema>>;

export const notices = recordKind('notice', noticeSchema, (notice, removed) =>
  notice.version === 1 && !removed && notice.data.inApp
    ? [{ type: 'notification.created', data: { ...wireNotice(notice) } }]
    : [],
);

/** What is still pending after this was lost with a stop of the service. */
const LOST_MS = 60_000;

/** How many notices are on their way, and how many did not reach the person. */
export function deliveryStatus(service: Service, accountId: string) {
  const unread = notices.all(service, accountId).filter(({ data }) => data.readAt === null);
  const having = (state: 'pending' | 'failed') =>
    unread.filter(({ data }) => data.push === state || data.mail === state);
  const pending = having('pending');
  const lost = pending.filter(({ updatedAt }) => updatedAt < service.clock.now() - LOST_MS);
  const failed = having('failed').filter((notice) => !pending.includes(notice));
  return { pending: pending.length - lost.length, failed: failed.length + lost.length };
}

export function tellStatus(service: Service, accountId: string): void {
  service.events.note(accountId, 'notification.status', deliveryStatus(service, accountId));
}

export function wireNotice({ id, createdAt, data }: StoredNotice): WireNotice {
  const { topic, title, body, url, readAt } = data;
  return { id, topic, title, body, url, at: iso(createdAt), readAt: iso(readAt) };
}
