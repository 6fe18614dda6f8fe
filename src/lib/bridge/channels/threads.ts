import * as v from 'valibot';
import { toBridgeError } from '../failures/bridgeError.ts';
import { count, instant, instantOrNull, text, textOrNull, trueOnly } from './members.ts';
import type { MessageAttachment } from './messageAttachment.ts';
import { nextCursorOf, pageQuery, type PageQuery } from './paging.ts';
import { route } from './route.ts';

/** Where the runs of a thread run. */
export const threadPlaceSchema = v.object({
  kind: v.picklist(['cloud', 'device']),
  deviceId: v.nullable(v.string()),
  deviceLabel: v.nullable(v.string()),
  /** The device sleeps, so nothing can be started there. */
  asleep: v.boolean(),
});

export type ThreadPlace = v.InferOutput<typeof threadPlaceSchema>;

const wireThread = v.object({
  id: v.string(),
  title: textOrNull,
  assistantId: text,
  projectId: textOrNull,
  createdAt: instantOrNull,
  updatedAt: instantOrNull,
  messageCount: count,
  awaitingAnswer: trueOnly,
  awaitingSince: instantOrNull,
  place: v.fallback(v.optional(threadPlaceSchema), undefined),
  mayWrite: v.fallback(v.optional(v.boolean()), undefined),
  kind: v.fallback(v.picklist(['main', 'scheduled', 'artifact_workshop']), 'main'),
  status: v.fallback(v.string(), 'idle'),
  originDeviceId: textOrNull,
  originDeviceLabel: textOrNull,
  originDeviceLastSeenAt: v.fallback(v.nullable(instant), null),
  assistantRole: textOrNull,
  assistantName: textOrNull,
});

const threadRowSchema = v.pipe(
  wireThread,
  v.transform(({ assistantId, createdAt, updatedAt, originDeviceLastSeenAt, ...thread }) => {
    const created = createdAt ?? Date.now();
    return {
      ...thread,
      agentId: assistantId,
      createdAt: created,
      updatedAt: updatedAt ?? created,
      originDeviceLastSeenAt: originDeviceLastSeenAt ?? 0,
    };
  }),
);

/** A thread as the service sends it. */
export type WireThread = v.InferInput<typeof threadRowSchema>;
/** A row of `thread:list`, its dates in epoch milliseconds. */
export type ThreadListRow = v.InferOutput<typeof threadRowSchema>;

/** A stored message of a thread; the service sends and channels answer the same record. */
export interface ThreadMessage {
  messageId: string;
  role: 'user' | 'assistant' | 'system';
  content: string;
  /** An ISO date-time. */
  createdAt: string;
  runId?: string | null;
  metadata?: Record<string, unknown>;
  attachments?: MessageAttachment[];
  /** Set on words said into a running agent: the run, and when the agent read them. */
  said?: { runId: string; readAt: string | null };
}

export const threadRoutes = {
  'thread:list': route<PageQuery, WireThread[]>()({
    method: 'GET',
    address: '/v1/threads',
    query: pageQuery,
    map({ err, res, headers }) {
      if (err) throw toBridgeError(err);
      const next = nextCursorOf(headers?.link);
      return { rows: v.parse(v.array(threadRowSchema), res), next, hasMore: next !== null };
    },
  }),
  'thread:create': route<{ projectId?: string | null }, WireThread>()({
    method: 'POST',
    address: '/v1/threads',
    body: ({ projectId = null }) => ({ projectId }),
    transform: (thread) => readThread(thread).id,
  }),
  'thread:update-title': route<{ threadId: string; title: string }, WireThread>()({
    method: 'PATCH',
    address: '/v1/thread/:threadId',
    body: ({ title }) => ({ title }),
    transform: readThread,
  }),
  /** The newest message first; `next` leads to older ones. */
  'thread:messages': route<{ threadId: string } & PageQuery, ThreadMessage[]>()({
    method: 'GET',
    address: '/v1/thread/:threadId/messages',
    query: ({ limit, after }) => ({ limit, includeVariants: true, after: after || undefined }),
    map({ err, res, headers }) {
      if (err) throw toBridgeError(err);
      if (!Array.isArray(res)) {
        throw toBridgeError({ kind: 'server', message: 'The service answered no messages' });
      }
      return { rows: res, next: nextCursorOf(headers?.link) };
    },
  }),
};

function readThread(thread: unknown): ThreadListRow {
  return v.parse(threadRowSchema, thread);
}
