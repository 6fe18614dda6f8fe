import * as v from 'valibot';
import { modelSlotsSchema, type ModelSlots } from '../api/modelSlots.ts';
import type { Designation } from '../wire/designation.ts';
import type { MessageAttachment } from './messageAttachment.ts';
import { toBridgeError } from '../failures/bridgeError.ts';
import { nextCursorOf, pageQuery, type PageQuery } from './paging.ts';
import { route } from './route.ts';

/** A run as the service sends it; its dates are ISO date-times. */
export interface WireRun {
  id: string;
  threadId: string;
  /** Active while "queued", "pending", "in_progress" or "suspended"; any other status is an end. */
  status: string;
  name: string;
  createdAt: string;
  startedAt: string | null;
  endedAt: string | null;
  /** Why a run that could go on does not. */
  hold?: Record<string, unknown> | null;
  producedEffects: unknown[];
}

/** What a run tells as it works, stored or live. */
export interface RunEvent {
  id?: string;
  eventId?: string;
  eventType: string;
  payload?: Record<string, unknown>;
  runId?: string;
  agentId?: string;
  /** An ISO date-time. */
  createdAt?: string;
  category?: string;
  level?: string;
  /** A sentence that the service wrote for the event. */
  text?: string | null;
}

export interface RunStart {
  /** Of the message that the words become; sent again under it, they start no second run. */
  id?: string;
  name?: string;
  /** What the agent is asked to do, in the person's words. */
  objective: string;
  threadId: string;
  permissionMode?: string;
  reasoningEffort?: string;
  locale?: string;
  model?: string;
  workshopAmbient?: string;
  activeArtifactId?: string | null;
  draftEtag?: string | null;
  bringArtifactId?: string;
  attachments?: MessageAttachment[];
  designation?: Designation;
  /** The question that the words answer, when they do. */
  answering?: unknown;
}

/** An answer to a question of a run; what stands beside the id depends on the question. */
export interface InterruptAnswer {
  interruptId: string;
  [member: string]: unknown;
}

/** An agent at work, as lists of agents draw it; dates are epoch milliseconds. */
export const agentJobSchema = v.object({
  id: v.string(),
  /** The conversation that it works for; an agent of the host may have none. */
  threadId: v.optional(v.string()),
  name: v.string(),
  /** "running", "waiting" for an answer of the person, "queued", "completed", "failed", "stopped" or "killed". */
  status: v.string(),
  startedAt: v.number(),
  completedAt: v.optional(v.number()),
  queuePosition: v.optional(v.number()),
  exceptionsCount: v.number(),
  l2EventsCount: v.number(),
  l3EventsCount: v.number(),
});
export type AgentJob = v.InferOutput<typeof agentJobSchema>;

export interface WireRunEvents {
  events: RunEvent[];
  /** How many the run has, on whatever page. */
  total: number;
}

export const agentRoutes = {
  'agent:start': route<RunStart, WireRun>()({
    method: 'POST',
    address: '/v1/runs',
    body: (start) => start,
    transform: (run) => run.id,
  }),
  'agent:attach': route<{ runId: string }, WireRun>()({
    method: 'GET',
    address: '/v1/run/:runId',
  }),
  'agent:list': route<object, AgentJob[]>()({
    method: 'GET',
    address: '/v1/runs',
    query: () => ({ active: true }),
    transform: (answer) => v.parse(v.array(agentJobSchema), answer),
  }),
  'agent:stop': route<{ agentId: string }, WireRun>()({
    method: 'POST',
    address: '/v1/run/:agentId/stop',
  }),
  'agent:kill': route<{ agentId: string }, WireRun>()({
    method: 'POST',
    address: '/v1/run/:agentId/kill',
  }),
  'agent:resolve': route<{ agentId: string; response: InterruptAnswer }, { accepted: boolean }>()({
    method: 'POST',
    address: '/v1/run/:agentId/resolve',
    body: ({ response }) => ({ response }),
  }),
  /** Undoes a call that deleted a file, and answers where that stands again. */
  'agent:bringBack': route<{ runId: string; stepId: string }, { path: string }>()({
    method: 'POST',
    address: '/v1/run/:runId/deleted-files/:stepId/restore',
  }),
  /** Whether a run may start now. */
  'llm:probe': route<object, { ok: boolean }>()({ method: 'GET', address: '/v1/llm/probe' }),
  /** The models that a run may use. */
  'llm:slots': route<object, ModelSlots>()({
    method: 'GET',
    address: '/v1/llm/slots',
    enveloped: true,
    transform: (answer) => v.parse(modelSlotsSchema, answer),
  }),
};

/** What runs were, and what they told. */
export const runHistoryRoutes = {
  /** The oldest event of a page first; `next` leads back in time. */
  'thread:events': route<{ threadId: string } & PageQuery, RunEvent[]>()({
    method: 'GET',
    address: '/v1/thread/:threadId/events',
    query: pageQuery,
    map({ err, res, headers }) {
      if (err) throw toBridgeError(err);
      return { rows: Array.isArray(res) ? res : [], next: nextCursorOf(headers?.link) };
    },
  }),
  /** The newest run first. */
  'thread:runs': route<{ threadId: string; start?: number; limit?: number }, WireRun[]>()({
    method: 'GET',
    address: '/v1/thread/:threadId/runs',
    query: ({ start, limit }) => ({ start, limit }),
  }),
  /** The events of one run, from its start. */
  'thread:run-events': route<{ runId: string } & PageQuery, WireRunEvents>()({
    method: 'GET',
    address: '/v1/run/:runId/events',
    query: pageQuery,
    map({ err, res, headers }) {
      if (err) throw toBridgeError(err);
      return { ...res, next: nextCursorOf(headers?.link) };
    },
  }),
};
