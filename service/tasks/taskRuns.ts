import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import {
  BLOCK_REASONS,
  RUN_OUTCOMES,
  type RunOutcome,
  type WireTaskRun,
} from '#lib/tasks/records.ts';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import { reasonText } from './reasons.ts';
import type { Task } from './tasks.ts';

/** Every planned time has one entry, whatever came of it, and so has every trial. */
const runRow = v.object({
  id: v.string(),
  taskId: v.string(),
  /** When it was planned, or asked for. */
  at: v.number(),
  outcome: v.picklist([...RUN_OUTCOMES, 'working']),
  reason: v.nullable(v.picklist(BLOCK_REASONS)),
  args: v.pipe(v.string(), v.parseJson(), v.record(v.string(), v.unknown())),
  isTrial: v.pipe(
    v.number(),
    v.transform((value) => value === 1),
  ),
  runId: v.nullable(v.string()),
  result: v.nullable(
    v.pipe(
      v.string(),
      v.parseJson(),
      v.object({ itemId: v.string(), title: v.string(), summary: v.string() }),
    ),
  ),
});
export type TaskRun = v.InferOutput<typeof runRow>;

/** Nobody looks further back. */
const KEPT = 200;

const runsWhere = (
  { database: { sql } }: Service,
  { taskId = null, runId = null }: { taskId?: string | null; runId?: string | null },
  limit: number,
): TaskRun[] =>
  v.parse(
    v.array(runRow),
    taskId === null
      ? sql.all`SELECT id, task_id AS taskId, at, outcome, reason, args, is_trial AS isTrial,
          run_id AS runId, result FROM scheduled_runs WHERE run_id = ${runId}`
      : sql.all`SELECT id, task_id AS taskId, at, outcome, reason, args, is_trial AS isTrial,
          run_id AS runId, result FROM scheduled_runs WHERE task_id = ${taskId}
        ORDER BY at DESC, rowid DESC LIMIT ${limit}`,
  );

/** The latest first. */
export const runsOf = (service: Service, taskId: string, limit = KEPT): TaskRun[] =>
  runsWhere(service, { taskId }, limit);

/** The entry for which an agent works. */
export const entryOfRun = (service: Service, runId: string): TaskRun | undefined =>
  runsWhere(service, { runId }, 1)[0];

type NewEntry = Pick<TaskRun, 'at' | 'outcome'> &
  Partial<Pick<TaskRun, 'reason' | 'args' | 'isTrial'>>;

export function addEntry(
  { database: { sql } }: Service,
  taskId: string,
  { at, outcome, reason = null, args = {}, isTrial = false }: NewEntry,
): string {
  const id = randomUUID();
  sql.run`INSERT INTO scheduled_runs (id, task_id, at, outcome, reason, args, is_trial)
    VALUES (${id}, ${taskId}, ${at}, ${outcome}, ${reason}, ${JSON.stringify(args)},
      ${Number(isTrial)})`;
  sql.run`DELETE FROM scheduled_runs WHERE id IN (SELECT id FROM scheduled_runs
    WHERE task_id = ${taskId} ORDER BY at DESC, rowid DESC LIMIT -1 OFFSET ${KEPT})`;
  return id;
}

export function noteOutcome(
  { database: { sql } }: Service,
  id: string,
  outcome: TaskRun['outcome'],
): void {
  sql.run`UPDATE scheduled_runs SET outcome = ${outcome} WHERE id = ${id}`;
}

/** The run of a task that waits for an agent, is worked on, or waits for the person. */
export function openEntry({ database: { sql } }: Service, taskId: string) {
  const row = sql.get`SELECT outcome FROM scheduled_runs
    WHERE task_id = ${taskId} AND outcome IN ('queued', 'working', 'waiting') LIMIT 1`;
  return row && { isWaiting: row['outcome'] === 'waiting' };
}

/** When the last run began that ended well, and the last one that left something. */
export function lastGood({ database: { sql } }: Service, taskId: string) {
  const row = sql.get`SELECT max(at) AS ok, max(iif(outcome = 'completed', at, NULL)) AS filled
    FROM scheduled_runs WHERE task_id = ${taskId} AND outcome IN ('completed', 'empty')`;
  const at = (value: unknown) => (typeof value === 'number' ? value : undefined);
  return { ok: at(row?.['ok']), filled: at(row?.['filled']) };
}

export const outcomeOf = ({ outcome }: Pick<TaskRun, 'outcome'>): RunOutcome =>
  outcome === 'working' ? 'queued' : outcome;

export function wireTaskRun(service: Service, task: Task, run: TaskRun): WireTaskRun {
  const { id, at, outcome, reason, args, isTrial } = run;
  return {
    id,
    firedAt: iso(at),
    outcome: outcomeOf(run),
    ...(reason && { reasonCode: reason, detail: reasonText(service, task, reason, args) }),
    reasonArgs: args,
    isTrial,
    isWorking: outcome === 'working',
  };
}
