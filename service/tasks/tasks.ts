import * as v from 'valibot';
import { BLOCK_REASONS, EXAMPLE_KEYS, TASK_KINDS } from '#lib/tasks/records.ts';
import type { Service } from '../common/service.ts';

const flag = v.pipe(
  v.number(),
  v.transform((value) => value === 1),
);

const taskRow = v.object({
  id: v.string(),
  accountId: v.string(),
  name: v.string(),
  objective: v.string(),
  cron: v.string(),
  zone: v.string(),
  kind: v.picklist(TASK_KINDS),
  /** When a one-off task runs; null once its time has come. */
  onceAt: v.nullable(v.number()),
  paused: flag,
  /** Why the last planned runs did not take place, and how many in a row. */
  refusedFor: v.nullable(v.picklist(BLOCK_REASONS)),
  refusals: v.number(),
  silent: flag,
  example: v.nullable(v.picklist(EXAMPLE_KEYS)),
  threadId: v.nullable(v.string()),
  projectId: v.nullable(v.string()),
  webhookUrl: v.nullable(v.string()),
  /** Sealed. */
  webhookToken: v.nullable(v.string()),
  /** What the page called this service on which the address was set. */
  webhookOrigin: v.nullable(v.string()),
  createdAt: v.number(),
});
export type Task = v.InferOutput<typeof taskRow>;

/** So many refusals in a row for one reason block a task. */
const MOST_REFUSALS = 3;

export const isBlocked = ({ refusals }: Task): boolean => refusals >= MOST_REFUSALS;

/** An agent can go about it: by a model, or as the example does that it was begun from. */
export const canBeDone = ({ model }: Service, { example }: Task): boolean =>
  model !== undefined || example !== null;

/** In the order in which they were made. */
export const tasksOf = (
  { database: { sql } }: Service,
  accountId: string,
  id: string | null = null,
): Task[] =>
  v.parse(
    v.array(taskRow),
    sql.all`SELECT id, account_id AS accountId, name, objective, cron, zone, kind, once_at AS onceAt,
        paused, refused_for AS refusedFor, refusals, silent, example, thread_id AS threadId,
        project_id AS projectId, webhook_url AS webhookUrl, webhook_token AS webhookToken,
        webhook_origin AS webhookOrigin, created_at AS createdAt
      FROM scheduled_tasks WHERE account_id = ${accountId} AND (${id} IS NULL OR id = ${id})
      ORDER BY created_at`,
  );

export const findTask = (service: Service, accountId: string, id: string): Task | undefined =>
  tasksOf(service, accountId, id)[0];

/** Makes it, or keeps what was changed of it. */
export function storeTask({ database: { sql } }: Service, task: Task): void {
  const { id, accountId, name, objective, cron, zone, kind, onceAt, refusedFor, refusals } = task;
  const { example, threadId, projectId, createdAt } = task;
  const { webhookUrl, webhookToken, webhookOrigin } = task;
  const [paused, silent] = [Number(task.paused), Number(task.silent)];
  sql.run`INSERT INTO scheduled_tasks VALUES (${id}, ${accountId}, ${name}, ${objective}, ${cron},
      ${zone}, ${kind}, ${onceAt}, ${paused}, ${refusedFor}, ${refusals}, ${silent}, ${example},
      ${threadId}, ${projectId}, ${webhookUrl}, ${webhookToken}, ${webhookOrigin}, ${createdAt})
    ON CONFLICT (id) DO UPDATE SET name = excluded.name, objective = excluded.objective,
      cron = excluded.cron, zone = excluded.zone, kind = excluded.kind, once_at = excluded.once_at,
      paused = excluded.paused, refused_for = excluded.refused_for, refusals = excluded.refusals,
      silent = excluded.silent, example = excluded.example, thread_id = excluded.thread_id,
      project_id = excluded.project_id, webhook_url = excluded.webhook_url,
      webhook_token = excluded.webhook_token, webhook_origin = excluded.webhook_origin`;
}

/** The time of a one-off task has come. */
export function forgetOnce({ database: { sql } }: Service, id: string): void {
  sql.run`UPDATE scheduled_tasks SET once_at = NULL WHERE id = ${id}`;
}

export function noteRefusals(
  { database: { sql } }: Service,
  { id, refusedFor, refusals }: Pick<Task, 'id' | 'refusedFor' | 'refusals'>,
): void {
  sql.run`UPDATE scheduled_tasks SET refused_for = ${refusedFor}, refusals = ${refusals}
    WHERE id = ${id}`;
}

/** The conversation in which all its runs are turns. */
export function noteThread(
  { database: { sql } }: Service,
  id: string,
  threadId: string | null,
): void {
  sql.run`UPDATE scheduled_tasks SET thread_id = ${threadId} WHERE id = ${id}`;
}
