import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { cadenceProblem, nextCronRun } from '#lib/core/cron/cronRules.ts';
import { EXAMPLE_KEYS, TASK_KINDS } from '#lib/tasks/records.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { projects } from '../projects/projects.ts';
import type { Seal } from '../settings/seal.ts';
import { threads } from '../threads/threads.ts';
import { mailGrants, setMailGrants } from './mailGrants.ts';
import { forgetTimes, planTask } from './planning.ts';
import { findTask, storeTask, type Task } from './tasks.ts';
import { tellTasks } from './tellTasks.ts';

const text = (most: number) => v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(most));
const id = v.pipe(v.string(), v.maxLength(200));

const members = {
  name: text(200),
  objective: text(10_000),
  cron: text(200),
  tz: text(100),
  kind: v.picklist(TASK_KINDS),
  state: v.picklist(['active', 'paused']),
  silent: v.boolean(),
  webhookUrl: v.nullable(
    v.pipe(v.string(), v.maxLength(2000), v.url(), v.startsWith('https://', 'It needs https.')),
  ),
  webhookToken: text(2000),
};
export const taskChange = v.partial(v.object(members));
export type TaskChange = v.InferOutput<typeof taskChange>;

const { name, objective, cron, tz, kind } = members;
export const newTask = v.object({
  ...taskChange.entries,
  name,
  objective,
  cron,
  tz,
  kind,
  threadId: v.optional(id),
  projectId: v.optional(id),
  example: v.optional(v.picklist(EXAMPLE_KEYS)),
  mailGrants: v.optional(mailGrants),
});
type NewTask = v.InferOutput<typeof newTask>;

/** What an address that hears of runs needs beside itself. */
export interface Hooked {
  seal: Seal;
  /** What the page calls this service. */
  origin: string;
}

export function createTask(
  service: Service,
  accountId: string,
  body: NewTask,
  hooked?: Hooked,
): Task | Refusal {
  const { threadId, projectId, example } = body;
  if (threadId !== undefined && !threads.find(service, accountId, threadId))
    return notFound('thread');
  if (projectId !== undefined && !projects.find(service, accountId, projectId))
    return notFound('project');
  const fresh = {
    id: randomUUID(),
    accountId,
    name: body.name,
    objective: body.objective,
    cron: '',
    zone: '',
    kind: body.kind,
    onceAt: null,
    paused: false,
    refusedFor: null,
    refusals: 0,
    silent: false,
    example: example ?? null,
    threadId: threadId ?? null,
    projectId: projectId ?? null,
    webhookUrl: null,
    webhookToken: null,
    webhookOrigin: null,
    createdAt: service.clock.next(),
  };
  return service.database.transaction(() => {
    const made = keep(service, fresh, body, hooked);
    if (body.mailGrants && !('ok' in made)) {
      setMailGrants(service, accountId, made.id, body.mailGrants);
    }
    return made;
  });
}

export function changeTask(
  service: Service,
  accountId: string,
  taskId: string,
  change: TaskChange,
  hooked?: Hooked,
): Task | Refusal {
  const task = findTask(service, accountId, taskId);
  return task ? keep(service, task, change, hooked) : notFound('task');
}

function keep(
  service: Service,
  before: Task,
  change: TaskChange,
  hooked: Hooked | undefined,
): Task | Refusal {
  const { name = before.name, objective = before.objective, kind = before.kind } = change;
  const { cron = before.cron, tz: zone = before.zone, silent = before.silent } = change;
  const next = nextTimeOf(cron, zone, service.clock.now());
  if (typeof next !== 'number') return next;
  const isMoved = cron !== before.cron || zone !== before.zone || kind !== before.kind;
  const task = {
    ...before,
    name,
    objective,
    kind,
    cron,
    zone,
    silent,
    onceAt: kind !== 'once' ? null : isMoved ? next : before.onceAt,
    paused: change.state === undefined ? before.paused : change.state === 'paused',
    // Whoever changes a task has looked at what was in its way.
    refusedFor: null,
    refusals: 0,
    example: objective === before.objective ? before.example : null,
    ...hookOf(before, change, hooked),
  };
  service.database.transaction(() => {
    storeTask(service, task);
    planTask(service, task);
    tellTasks(service, task.accountId);
  });
  return task;
}

function nextTimeOf(cron: string, zone: string, now: number): number | Refusal {
  const problem = cadenceProblem(cron);
  if (problem) return refuse(422, problem.message, { reason: problem.reason });
  try {
    return nextCronRun(cron, zone, now);
  } catch (error) {
    // It has no such day, or there is no such zone.
    const detail = error instanceof Error ? error.message : 'It never runs.';
    return refuse(422, detail, { reason: 'unreadable' });
  }
}

/** Without an address its token is forgotten. */
function hookOf(
  before: Task,
  { webhookUrl = before.webhookUrl, webhookToken }: TaskChange,
  hooked: Hooked | undefined,
): Pick<Task, 'webhookUrl' | 'webhookToken' | 'webhookOrigin'> {
  if (webhookUrl === null) return { webhookUrl, webhookToken: null, webhookOrigin: null };
  return {
    webhookUrl,
    webhookToken:
      webhookToken === undefined
        ? before.webhookToken
        : (hooked?.seal.lock(webhookToken) ?? before.webhookToken),
    webhookOrigin: hooked?.origin ?? before.webhookOrigin,
  };
}

/** What its runs have left stays in the inbox. */
export function removeTask(service: Service, accountId: string, taskId: string): Task | Refusal {
  const task = findTask(service, accountId, taskId);
  if (!task) return notFound('task');
  service.database.transaction(() => {
    forgetTimes(service, taskId);
    service.database.sql.run`DELETE FROM scheduled_tasks WHERE id = ${taskId}`;
    tellTasks(service, accountId);
  });
  return task;
}
