import { isDeepStrictEqual } from 'node:util';
import * as v from 'valibot';
import type { ThreadMemory } from '#lib/bridge/channels/threadMemory.ts';
import type { ThreadPlace, WireThread } from '#lib/bridge/channels/threads.ts';
import { iso } from '../common/clock.ts';
import { recordKind, type RecordKind, type Stored } from '../common/records.ts';
import type { Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { listThread, unlistThread } from './lists/listedThreads.ts';

const threadSchema = v.object({
  /** Null until it is named. */
  title: v.nullable(v.string()),
  projectId: v.nullable(v.string()),
  kind: v.optional(v.picklist(['main', 'scheduled', 'artifact_workshop']), 'main'),
  /** What its newest run does. */
  status: v.optional(v.picklist(['idle', 'queued', 'running']), 'idle'),
  /** Since when a run waits for the person's answer. Instants are epoch milliseconds. */
  awaitingSince: v.optional(v.nullable(v.number()), null),
  /** How many questions are open: by this other pages hear of each answer. */
  openQuestions: v.optional(v.number(), 0),
  /** When something was last said or done in it; naming it does not count. */
  lastActivityAt: v.number(),
  messageCount: v.optional(v.number(), 0),
  /** Who wrote last. */
  lastWriter: v.optional(v.nullable(v.picklist(['person', 'agent'])), null),
  /** An agent has said something that the person has not read. */
  unread: v.optional(v.boolean(), false),
  archivedAt: v.optional(v.nullable(v.number()), null),
  /** Agents use and keep memories in it. */
  memoryEnabled: v.optional(v.boolean(), true),
});
export type ThreadData = v.InferOutput<typeof threadSchema>;
export type Thread = Stored<ThreadData>;

const records = recordKind('thread', threadSchema, ({ id, data }, removed, before) => {
  const changed = { type: 'thread.changed', data: { threadId: id } };
  if (removed) return [changed, { type: 'thread.menu' }];
  // Pages read their lists anew after a change, and take an update as it is told.
  const [was, is] = [before && partsOf(before.data), partsOf(data)];
  const { status } = data;
  const updated = { type: 'thread.updated', data: { threadId: id, status, ...activityOf(data) } };
  return [
    ...(isDeepStrictEqual(was?.lasting, is.lasting) ? [] : [changed]),
    ...(isDeepStrictEqual(was?.activity, is.activity) ? [] : [updated]),
  ];
});

/** What people decide about a thread, and what comes of talking in it. */
function partsOf({ title, projectId, kind, archivedAt, memoryEnabled, ...activity }: ThreadData) {
  return { lasting: { title, projectId, kind, archivedAt, memoryEnabled }, activity };
}

/** The conversations of an account; each write also keeps the lists of them. */
export const threads: RecordKind<ThreadData> = {
  ...records,
  create: (service, accountId, ...thread) =>
    service.database.transaction(() =>
      listed(service, accountId, records.create(service, accountId, ...thread)),
    ),
  change: (service, accountId, ...thread) =>
    service.database.transaction(() =>
      listed(service, accountId, records.change(service, accountId, ...thread)),
    ),
  put: (service, accountId, ...thread) =>
    service.database.transaction(() =>
      listed(service, accountId, records.put(service, accountId, ...thread)),
    ),
  remove: (service, accountId, id, conditions) =>
    service.database.transaction(() => {
      const removed = records.remove(service, accountId, id, conditions);
      if (removed.ok) unlistThread(service, accountId, id);
      return removed;
    }),
};

function listed<Written extends Thread | Refusal>(
  service: Service,
  accountId: string,
  written: Written,
): Written {
  if (written.ok) {
    const { id, data } = written;
    const { state } = activityOf(data);
    listThread(service, accountId, { id, ...data, state });
  }
  return written;
}

export function newThread(at: number, projectId: string | null): ThreadData {
  return v.parse(threadSchema, { title: null, projectId, lastActivityAt: at });
}

/** Where all agents of this service work. */
export const CLOUD: ThreadPlace = {
  kind: 'cloud',
  deviceId: null,
  deviceLabel: null,
  asleep: false,
};

export function wireThread({ id, createdAt, data }: Thread): WireThread {
  return {
    id,
    title: data.title,
    assistantId: '',
    projectId: data.projectId,
    createdAt: iso(createdAt),
    updatedAt: iso(data.lastActivityAt),
    messageCount: data.messageCount,
    awaitingAnswer: data.awaitingSince !== null,
    awaitingSince: iso(data.awaitingSince),
    place: CLOUD,
    mayWrite: true,
    kind: data.kind,
    status: data.status,
    originDeviceId: null,
    originDeviceLabel: null,
    originDeviceLastSeenAt: null,
    assistantRole: null,
    assistantName: null,
  };
}

export function threadMemory({ memoryEnabled }: ThreadData): ThreadMemory {
  // Nobody else writes in a thread here who could have switched it off.
  return { memoryEnabled, mayEnable: true, offBy: null };
}

/** What lists tell of a thread as it moves. */
export function activityOf({ status, awaitingSince, lastActivityAt }: ThreadData) {
  const working = status === 'idle' ? 'resting' : 'running';
  return {
    state: awaitingSince === null ? working : 'waiting',
    lastActivityAt: iso(lastActivityAt),
    awaitingSince: iso(awaitingSince),
  } as const;
}
