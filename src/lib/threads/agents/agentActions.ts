import * as v from 'valibot';
import { failureReason, failureStatus } from '#lib/bridge/failures/failure.ts';
import { depAgentSteps, depThreadAgents } from '#lib/core/loadKeys.ts';
import { threadAgentHref } from '#lib/core/routes/threads.ts';
import type { BridgedAction } from '#lib/loading/formAction.ts';

export type AgentView = 'thread' | 'drawer';

const answerSchema = v.object({
  stop: v.optional(v.picklist(['asked', 'failed'])),
  /** There when the agent could not be started again. */
  retry: v.optional(v.unknown()),
  /** What the person said, and the id of that message. */
  say: v.optional(v.object({ id: v.string(), text: v.string() })),
  /** What they said and the agent did not get, and why. */
  message: v.optional(v.string()),
  refusal: v.optional(v.picklist(['too_long', 'ended', 'failed'])),
});
export type AgentAnswer = v.InferOutput<typeof answerSchema>;

/** What the page's form came back with; nothing when it was another form. */
export function readAgentAnswer(form: unknown): AgentAnswer {
  const { success, output } = v.safeParse(answerSchema, form);
  return success ? output : {};
}

export function stopAgent(threadId: string, jobId: string, view: AgentView): BridgedAction {
  return {
    success: () => threadAgentHref(threadId, jobId, view),
    invalidates: depThreadAgents(threadId),
    async submit(_, bridge, { searchParams }) {
      try {
        await bridge.invoke('agent:stop', { agentId: searchParams.get('runId') ?? jobId });
        return { ok: true, stay: { stop: 'asked' } };
      } catch (failure) {
        return { ok: false, status: failureStatus(failure), data: { stop: 'failed' } };
      }
    },
  };
}

/** Leads to the new agent that has the task now. */
export function retryAgent(threadId: string, jobId: string, view: AgentView): BridgedAction {
  return {
    success: () => threadAgentHref(threadId, jobId, view),
    invalidates: depThreadAgents(threadId),
    async submit(_, bridge) {
      try {
        const next = await bridge.invoke('thread:retryAgent', { threadId, jobId });
        return { ok: true, location: threadAgentHref(threadId, next.jobId, view) };
      } catch (failure) {
        const retry = failureReason(failure) ?? 'failed';
        return { ok: false, status: failureStatus(failure), data: { retry } };
      }
    },
  };
}

export function sayToAgent(threadId: string, jobId: string): BridgedAction {
  return {
    success: () => threadAgentHref(threadId, jobId),
    invalidates: depAgentSteps(jobId),
    async submit(form, bridge) {
      const text = String(form.get('message') ?? '').trim();
      const id = String(form.get('id') ?? '');
      const refuse = (status: number, refusal: AgentAnswer['refusal']) =>
        ({ ok: false, status, data: { message: text, refusal } }) as const;
      try {
        // An agent reads it in the middle of a step: the person looks on.
        const say = { agentId: jobId, message: text, priority: 'interrupt', clientId: id } as const;
        const result = await bridge.invoke('agent:say', say);
        if (result.delivered) return { ok: true, stay: { say: { id, text } } };
        return refuse(409, result.reason === 'too_long' ? 'too_long' : 'ended');
      } catch (failure) {
        return refuse(failureStatus(failure), 'failed');
      }
    },
  };
}
