import * as v from 'valibot';
import type { WireThread } from '#lib/bridge/channels/threads.ts';
import { iso } from '../common/clock.ts';
import { recordKind } from '../common/records.ts';
import type { Stored } from '../common/records.ts';

const threadSchema = v.object({
  /** Null until it is named. */
  title: v.nullable(v.string()),
  projectId: v.nullable(v.string()),
  kind: v.optional(v.picklist(['main', 'scheduled', 'artifact_workshop']), 'main'),
  /** What its newest run does. */
  status: v.optional(v.picklist(['idle', 'queued', 'running']), 'idle'),
  /** Since when a run waits for the person's answer. Instants are epoch milliseconds. */
  awaitingSince: v.optional(v.nullable(v.number()), null),
  /** When something was last said or done in it; naming it does not count. */
  lastActivityAt: v.number(),
  messageCount: v.optional(v.number(), 0),
});
export type ThreadData = v.InferOutput<typeof threadSchema>;
export type Thread = Stored<ThreadData>;

/** The conversations of an account. */
export const threads = recordKind('thread', threadSchema, ({ id, data }, removed) => {
  const changed = { type: 'thread.changed', data: { threadId: id } };
  if (removed) return [changed];
  return [changed, { type: 'thread.updated', data: { threadId: id, ...activityOf(data) } }];
});

export function newThread(at: number, projectId: string | null): ThreadData {
  return {
    title: null,
    projectId,
    kind: 'main',
    status: 'idle',
    awaitingSince: null,
    lastActivityAt: at,
    messageCount: 0,
  };
}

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
    place: { kind: 'cloud', deviceId: null, deviceLabel: null, asleep: false },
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

function activityOf({ status, awaitingSince, lastActivityAt }: ThreadData) {
  const working = status === 'idle' ? 'resting' : 'running';
  return {
    state: awaitingSince === null ? working : 'waiting',
    lastActivityAt: iso(lastActivityAt),
    awaitingSince: iso(awaitingSince),
  };
}
