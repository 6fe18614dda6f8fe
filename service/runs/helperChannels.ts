import * as v from 'valibot';
import { threadAgentRoutes } from '#lib/bridge/channels/threadAgents.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { pageQuery } from '../common/paging.ts';
import { notFound, refuse } from '../common/refusal.ts';
import { threads } from '../threads/threads.ts';
import type { Agents } from './agents.ts';
import { listHelpers } from './helpers.ts';
import { findRun, isHelper } from './runs.ts';
import { endTask, findTask, listTasks } from './tasks.ts';

/** What works for a conversation beside its agent: helpers, and commands that last. */
export function helperChannels(agents: Agents) {
  return answerChannels(threadAgentRoutes, {
    'thread:agents': endpoint({
      handle({ service, account, params: { threadId } }) {
        if (!threads.find(service, account.id, threadId)) return notFound('thread');
        return reply({ agents: listHelpers(service, account.id, threadId) });
      },
    }),
    'thread:retryAgent': endpoint({
      handle({ service, account, params: { threadId, jobId } }) {
        const run = findRun(service, account.id, jobId);
        if (!run || run.threadId !== threadId || !isHelper(run)) return notFound('agent');
        const next = agents.retry(run);
        if (next) return reply({ jobId: next.id }, { status: 201 });
        return refuse(409, 'It works, or has done its task.', { reason: 'not_ended_early' });
      },
    }),
    'thread:tasks': endpoint({
      query: v.object({ limit: pageQuery(20, 100).limit }),
      handle({ service, account, params: { threadId }, query: { limit } }) {
        if (!threads.find(service, account.id, threadId)) return notFound('thread');
        return reply(listTasks(service, { accountId: account.id, threadId }, limit));
      },
    }),
    'thread:stopTask': endpoint({
      handle({ service, account, params: { threadId, taskId } }) {
        const workspace = { accountId: account.id, threadId };
        if (findTask(service, workspace, taskId)) endTask(service, taskId, 'stopped');
        const task = findTask(service, workspace, taskId);
        return task ? reply(task) : notFound('task');
      },
    }),
  });
}
