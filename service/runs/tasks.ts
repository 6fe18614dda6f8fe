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

/** What a command has come to; `store` keeps what it made. */
interface Finished {
  exitCode: number;
  store?(): void;
}

/** Commands that go on after the step that began them. */
export interface Tasks {
  /** Begins one, once the present transaction is stored. Whatever ends the task stops its work. */
  begin(
    run: Workspace & { id: string },
    command: string,
    work: (stopped: AbortSignal) => Promise<Finished>,
  ): ThreadTask;
  rest(): Promise<void>;
}

/** They may take ten minutes, and a moment to start and to store. */
export const LONGEST_TASK_MS = 10 * 60_000 + 10_000;

/** Stops the work of a task that has ended, by its id. */
const stops = new Map<string, AbortController>();

export function openTasks(service: Service): Tasks {
  const { database, clock } = service;
  const { sql } = database;
  const going = new Set<Promise<void>>();

  // Nobody works on those any more that an earlier start of the service began.
  for (const { id } of sql.all`SELECT id FROM run_tasks WHERE status = 'running'`) {
    endTask(service, String(id), 'stopped');
  }

  const goOn = async (taskId: string, work: Parameters<Tasks['begin']>[2]) => {
    const stop = new AbortController();
    stops.set(taskId, stop);
    const { exitCode, store } = await work(stop.signal);
    if (stop.signal.aborted) return;
    stops.delete(taskId);
    database.transaction(() => {
      // The conversation may be gone.
      if (!sql.get`SELECT 1 FROM run_tasks WHERE id = ${taskId} AND status = 'running'`) return;
      store?.();
      endTask(service, taskId, 'completed', exitCode);
    });
  };

  return {
    begin({ id: runId, accountId, threadId }, command, work) {
      const taskId = randomUUID();
      const startedAt = clock.now();
      sql.run`INSERT INTO run_tasks
        (id, run_id, account_id, thread_id, command, status, started_at, due_at)
        VALUES (${taskId}, ${runId}, ${accountId}, ${threadId}, ${command}, 'running', ${startedAt},
          ${startedAt + LONGEST_TASK_MS})`;
      tellThread(service, accountId, threadId);
      database.afterCommit(() => {
        const done = goOn(taskId, work)
          .catch((error: unknown) => console.error('A command in the background broke off:', error))
          .finally(() => going.delete(done));
        going.add(done);
      });
      return { taskId, runId, command, status: 'running', startedAt };
    },
    async rest() {
      for (const stop of stops.values()) stop.abort();
      await Promise.all(going);
    },
  };
}

/** How many commands go on for a conversation now. */
export function countTasks(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
): number {
  const row = sql.get`SELECT count(*) AS total FROM run_tasks
    WHERE thread_id = ${threadId} AND account_id = ${accountId} AND status = 'running'`;
  return Number(row?.['total']);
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
  stops.get(taskId)?.abort();
  stops.delete(taskId);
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
