import * as v from 'valibot';
import { skillPhaseSchema } from '../runEvents/skillPhase.ts';
import { route } from './route.ts';

/** A helper that an agent of a conversation has started. Instants are epoch milliseconds. */
export const threadAgentSchema = v.object({
  /** The id of the helper's own run: its steps are what that run told. */
  jobId: v.string(),
  /** The run that can be stopped and spoken to; the same as the job. */
  runId: v.optional(v.string()),
  /** "queued", "running", "completed", "failed", "stopped" or "killed". */
  status: v.string(),
  /** What it is to do, in a few words. */
  title: v.optional(v.string()),
  /** What kind of helper it is: "research". */
  agentType: v.optional(v.string()),
  /** How it ended, and why before its time. */
  ending: v.optional(v.object({ kind: v.string(), cause: v.optional(v.string()) })),
  startedAt: v.optional(v.number()),
  lastActivityAt: v.optional(v.number()),
  /** In the files of the conversation; it is there once the helper has written it. */
  reportPath: v.optional(v.string()),
  /** What it is doing; of a phase that this version does not know, nothing is said. */
  phase: v.fallback(v.optional(skillPhaseSchema), undefined),
  /** It ended before its time, and the same task can be given again. */
  canRetry: v.optional(v.boolean(), false),
});
export type ThreadAgent = v.InferOutput<typeof threadAgentSchema>;

/** A command that goes on after the step that began it. Instants are epoch milliseconds. */
export const threadTaskSchema = v.object({
  taskId: v.string(),
  /** The run whose agent began it. */
  runId: v.string(),
  command: v.string(),
  /** What it is for, in the agent's words. */
  title: v.optional(v.string()),
  /** "running", "completed", "failed" or "stopped". */
  status: v.string(),
  startedAt: v.number(),
  endedAt: v.optional(v.number()),
  /** What the command itself ended with; not 0 when it failed. */
  exitCode: v.optional(v.number()),
});
export type ThreadTask = v.InferOutput<typeof threadTaskSchema>;

const agentsSchema = v.object({ agents: v.array(threadAgentSchema) });
const tasksSchema = v.object({ tasks: v.array(threadTaskSchema), total: v.number() });

export type ThreadAgents = v.InferOutput<typeof agentsSchema>;
export type ThreadTasks = v.InferOutput<typeof tasksSchema>;

export const threadAgentRoutes = {
  /** The newest first. */
  'thread:agents': route<{ threadId: string }, ThreadAgents>()({
    method: 'GET',
    address: '/v1/thread/:threadId/agents',
    transform: (answer) => v.parse(agentsSchema, answer),
  }),
  /** Gives the task of a helper that failed or was stopped to a new one. */
  'thread:retryAgent': route<{ threadId: string; jobId: string }, { jobId: string }>()({
    method: 'POST',
    address: '/v1/thread/:threadId/agents/:jobId/retry',
  }),
  /** The newest first; `total` counts them all. */
  'thread:tasks': route<{ threadId: string; limit?: number }, ThreadTasks>()({
    method: 'GET',
    address: '/v1/thread/:threadId/tasks',
    query: ({ limit }) => ({ limit }),
    transform: (answer) => v.parse(tasksSchema, answer),
  }),
  /** What has ended already stays as it is. */
  'thread:stopTask': route<{ threadId: string; taskId: string }, ThreadTask>()({
    method: 'POST',
    address: '/v1/thread/:threadId/tasks/:taskId/stop',
  }),
};
