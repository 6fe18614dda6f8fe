import * as v from 'valibot';
import { taskRoutes } from '#lib/tasks/channels.ts';
import type { TaskState, WireTask } from '#lib/tasks/records.ts';
import { countUnreadResults, unreadResults } from '../activity/counts.ts';
import { resultsOf, wireItem } from '../activity/items.ts';
import { iso } from '../common/clock.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { pageQuery } from '../common/paging.ts';
import { notFound } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import type { Seal } from '../settings/seal.ts';
import { changeTask, createTask, newTask, removeTask, taskChange } from './changeTasks.ts';
import { mailGrantsOf } from './mailGrants.ts';
import { isSlowed, nextRunOf } from './planning.ts';
import { reasonText } from './reasons.ts';
import { tryTask } from './startRuns.ts';
import { lastGood, outcomeOf, runsOf, wireTaskRun } from './taskRuns.ts';
import { findTask, isBlocked, tasksOf, type Task } from './tasks.ts';

const SHOWN_OUTCOMES = 10;

export const taskChannels = (seal: Seal) =>
  answerChannels(taskRoutes, {
    'scheduler:list': endpoint({
      handle: ({ service, account }) =>
        reply(tasksOf(service, account.id).map((task) => wireTask(service, task))),
    }),
    'scheduler:create': endpoint({
      body: newTask,
      handle({ service, account, body, origin }) {
        const made = createTask(service, account.id, body, { seal, origin });
        return 'ok' in made ? made : reply(wireTask(service, made), { status: 201 });
      },
    }),
    'scheduler:update': endpoint({
      body: taskChange,
      handle({ service, account, params, body, origin }) {
        const changed = changeTask(service, account.id, params.taskId, body, { seal, origin });
        return 'ok' in changed ? changed : reply(wireTask(service, changed));
      },
    }),
    'scheduler:remove': endpoint({
      handle({ service, account, params }) {
        const removed = removeTask(service, account.id, params.taskId);
        return 'ok' in removed ? removed : reply({});
      },
    }),
    'scheduler:runNow': endpoint({
      handle({ service, account, params }) {
        const task = findTask(service, account.id, params.taskId);
        return task ? reply(tryTask(service, task)) : notFound('task');
      },
    }),
    'scheduler:runs': endpoint({
      handle({ service, account, params }) {
        const task = findTask(service, account.id, params.taskId);
        if (!task) return notFound('task');
        return reply(runsOf(service, task.id).map((run) => wireTaskRun(service, task, run)));
      },
    }),
    'scheduler:unread': endpoint({
      handle: ({ service, account }) => reply({ count: countUnreadResults(service, account.id) }),
    }),
    // The results of a task outlive it.
    'schedule:results': endpoint({
      query: v.object(pageQuery(20, 100)),
      handle({ service, account, params, query }) {
        const page = resultsOf(service, account.id, params.scheduleId, query);
        if (!page.ok) return page;
        const items = page.rows.map((item) => wireItem(service, account.id, item));
        return reply(items, { next: page.next });
      },
    }),
  });

export function stateOf(service: Service, task: Task): TaskState {
  if (task.paused) return 'paused';
  if (isBlocked(task)) return 'blocked';
  return isSlowed(service, task) ? 'slowed' : 'active';
}

function wireTask(service: Service, task: Task): WireTask {
  const { id, accountId, name, objective, cron, zone: tz, kind, refusedFor, threadId } = task;
  const { webhookUrl, webhookToken, silent } = task;
  const { ok, filled } = lastGood(service, id);
  const unread = unreadResults(service, accountId).get(id);
  return {
    id,
    name,
    objective,
    cron,
    tz,
    kind,
    silent,
    webhookUrl,
    state: stateOf(service, task),
    ...(isBlocked(task) &&
      refusedFor && {
        blockedWhy: { code: refusedFor, args: {} },
        blockedReason: reasonText(service, task, refusedFor),
      }),
    nextRun: iso(nextRunOf(service, task)),
    ...(ok !== undefined && { lastOkAt: iso(ok) }),
    ...(filled !== undefined && { lastNonemptyAt: iso(filled) }),
    unreadCount: unread?.count ?? 0,
    ...(unread && { oldestUnreadAt: iso(unread.oldestAt) }),
    ...(threadId !== null && { threadId }),
    webhookTokenSet: webhookToken !== null,
    mailGrants: mailGrantsOf(service, id),
    recentOutcomes: runsOf(service, id, SHOWN_OUTCOMES).map(outcomeOf),
  };
}
