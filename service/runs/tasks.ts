import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { ThreadTask, ThreadTasks } from '#lib/bridge/channels/threadAgents.ts';
import type { Service } from '../common/service.ts';
import type { Workspace } from '../threads/threadFiles.ts';

const taskRow = v.pipe(
  v.object({
    taskId: v.string(),
    runId: v.string(),
    command: v.string(),
    status: v.string(),
    startedAt: v.number(),
    endedAt: v.nullable(v.number()),
    exitCode: v.nullable(v.number()),
  }),
  v.transform(({ endedAt, exitCode, ...task }): ThreadTask => ({
    ...task,
    ...(endedAt !== null && { endedAt }),
    ...(exitCode !== null && { exitCode }),
  })),
);

/** Commands that go on after the step that began them. */
export interface Tasks {
  /** Begins one that takes so long, in milliseconds. */
  begin(run: Workspace & { id: string }, command: string, takes: number): ThreadTask;
  rest(): void;
}

/** A timer takes no longer wait. */
const LONGEST_WAIT_MS = 2 ** 31 - 1;

export function openTasks(service: Service): Tasks {
  const { database, clock } = service;
  const { sql } = database;
  let timer: NodeJS.Timeout | undefined;

  /** Ends what is through, and waits for the next one. */
  const look = () => {
    clearTimeout(timer);
    const due = sql.all`SELECT id FROM run_tasks WHERE status = 'running' AND due_at <= ${clock.now()}`;
    for (const { id } of due) endTask(service, String(id), 'completed', 0);
    const next = sql.get`SELECT min(due_at) AS at FROM run_tasks WHERE status = 'running'`?.['at'];
    if (typeof next !== 'number') return;
    timer = setTimeout(look, Math.min(Math.max(next - clock.now(), 0), LONGEST_WAIT_MS));
  };
  look();

  return {
    begin({ id: runId, accountId, threadId }, command, takes) {
      const taskId = randomUUID();
      const startedAt = clock.now();
      sql.run`INSERT INTO run_tasks
        (id, run_id, account_id, thread_id, command, status, started_at, due_at)
        VALUES (${taskId}, ${runId}, ${accountId}, ${threadId}, ${command}, 'running', ${startedAt},
          ${startedAt + takes})`;
      tellThread(service, accountId, threadId);
      database.afterCommit(look);
      return { taskId, runId, command, status: 'running', startedAt };
    },
    rest: () => clearTimeout(timer),
  };
}

/** The newest first. */
export function listTasks(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
  limit: number,
): ThreadTasks {
  const rows = sql.all`SELECT id AS taskId, run_id AS runId, command, status,
      started_at AS startedAt, ended_at AS endedAt, exit_code AS exitCode FROM run_tasks
    WHERE thread_id = ${threadId} AND account_id = ${accountId}
    ORDER BY started_at DESC, rowid DESC LIMIT ${limit}`;
  const total = sql.get`SELECT count(*) AS total FROM run_tasks
    WHERE thread_id = ${threadId} AND account_id = ${accountId}`?.['total'];
  return { tasks: v.parse(v.array(taskRow), rows), total: Number(total) };
}

export function findTask(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
  taskId: string,
): ThreadTask | undefined {
  const row = sql.get`SELECT id AS taskId, run_id AS runId, command, status,
      started_at AS startedAt, ended_at AS endedAt, exit_code AS exitCode FROM run_tasks
    WHERE id = ${taskId} AND thread_id = ${threadId} AND account_id = ${accountId}`;
  return row && v.parse(taskRow, row);
}

/** One that has ended stays as it is. */
export function endTask(
  service: Service,
  taskId: string,
  status: 'completed' | 'stopped',
  exitCode: number | null = null,
): void {
  const { database, clock } = service;
  database.transaction(() => {
    const ended = database.sql.get`UPDATE run_tasks
      SET status = ${status}, ended_at = ${clock.now()}, exit_code = ${exitCode}
      WHERE id = ${taskId} AND status = 'running'
      RETURNING account_id AS accountId, thread_id AS threadId`;
    if (ended) tellThread(service, String(ended['accountId']), String(ended['threadId']));
  });
}

/** Ends what a run has left going. */
export function endTasksOf(service: Service, runId: string): void {
  const running = service.database.sql
    .all`SELECT id FROM run_tasks WHERE run_id = ${runId} AND status = 'running'`;
  for (const { id } of running) endTask(service, String(id), 'stopped');
}

/** Pages read the details of the conversation again. */
function tellThread({ events }: Service, accountId: string, threadId: string): void {
  events.note(accountId, 'thread.changed', { threadId });
}
