/*
 * Describes the live events about runs: for each one, a schema for its data and a function that
 * names the load keys which it makes stale.
 */
import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import {
  DEP_RUNS_RUNNING,
  depAgentSteps,
  depThreadAgents,
  depThreadDetails,
} from '#lib/core/loadKeys.ts';

export const runEvents = {
  /** A run has begun. */
  'thread.run': liveEvent({
    schema: v.object({ threadId: aboutSchema, runId: aboutSchema }),
    stale: ({ threadId }) => [DEP_RUNS_RUNNING, depThreadDetails(threadId)],
  }),
  /** What an agent on one of the person's devices does. */
  'thread.agent': liveEvent({
    schema: v.looseObject({
      threadId: v.optional(aboutSchema),
      jobId: aboutSchema,
      at: v.string(),
    }),
    // Without a thread id only the steps of the job can be named, so the agents of a thread are
    // left as they are.
    stale: ({ jobId, threadId }) =>
      threadId ? [depAgentSteps(jobId), depThreadAgents(threadId)] : [depAgentSteps(jobId)],
  }),
};
