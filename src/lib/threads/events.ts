import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import {
  DEP_RUNS_RUNNING,
  DEP_THREAD_LISTS,
  depThreadDetails,
  depThreadFile,
  depThreadReminders,
} from '#lib/core/loadKeys.ts';

const ofThread = { threadId: aboutSchema };

export const threadEvents = {
  'thread.message': liveEvent({
    /** Without the id of a message, several may be new. */
    schema: v.object({ ...ofThread, messageId: v.optional(v.string()) }),
    stale: ({ threadId }) => [depThreadDetails(threadId), depThreadReminders(threadId)],
  }),
  /** Something was taken out of the person's sight. */
  'thread.withheld': liveEvent({
    schema: v.object(ofThread),
    stale: ({ threadId }) => [DEP_THREAD_LISTS, depThreadDetails(threadId)],
  }),
  /** Without a thread, it touches only the lists. */
  'thread.changed': liveEvent({
    schema: v.object({ threadId: v.optional(aboutSchema) }),
    stale: ({ threadId }) =>
      threadId ? [DEP_THREAD_LISTS, depThreadDetails(threadId)] : [DEP_THREAD_LISTS],
  }),
  'thread.updated': liveEvent({
    schema: v.object({
      ...ofThread,
      state: v.picklist(['resting', 'running', 'waiting']),
      lastActivityAt: v.string(),
      awaitingSince: v.nullish(v.string(), null),
      /** What its newest run does. */
      status: v.optional(v.string()),
    }),
    // The menu, which stands beside every list of threads, reloads the lists itself.
    stale: ({ threadId }) => [DEP_RUNS_RUNNING, depThreadReminders(threadId)],
  }),
  /** A file was written, moved or deleted; its digest is null when it is no longer there. */
  'thread.file': liveEvent({
    schema: v.object({ ...ofThread, path: v.string(), digest: v.nullable(v.string()) }),
    stale: ({ threadId, path }) => [depThreadFile(threadId, path)],
  }),
  'thread.menu': liveEvent({ schema: v.object({}), stale: () => [DEP_THREAD_LISTS] }),
};
