import { setImmediate } from 'node:timers/promises';
import * as v from 'valibot';
import type { BlockReason, ExampleKey } from '#lib/tasks/records.ts';
import type { Service } from '../common/service.ts';
import { lookAgain } from '../common/lookAgain.ts';
import { hasFreeAgent } from '../runs/queue.ts';
import { newThread, threads } from '../threads/threads.ts';
import { forgetRefusals, LATEST, noteMissed, refusalFor, refuseRun } from './dueTasks.ts';
import { addEntry, runsOf } from './taskRuns.ts';
import { canBeDone, findTask, noteThread, type Task } from './tasks.ts';
import { tellTasks } from './tellTasks.ts';

/** Of all people: whoever is at their computer is not to wait for what others have planned. */
const MOST_AT_ONCE = 20;

const firstRows = v.array(
  v.object({ id: v.string(), taskId: v.string(), accountId: v.string(), at: v.number() }),
);

/** Begins what has waited for an agent, as soon as one is free. Between two runs others get their answers. */
export const openRunStarter = (service: Service): { stop(): void } =>
  lookAgain(async () => {
    while (!service.stopping.aborted && startNext(service)) await setImmediate();
  }, 'A planned run could not begin:');

/** Begins one run, or gives up one that has waited too long; false when there is nothing to do. */
export function startNext(service: Service): boolean {
  const { database, clock } = service;
  const first = v.parse(
    firstRows,
    database.sql
      .all`SELECT scheduled_runs.id, task_id AS taskId, account_id AS accountId, min(at) AS at
      FROM scheduled_runs JOIN scheduled_tasks ON scheduled_tasks.id = task_id
      WHERE outcome = 'queued' GROUP BY account_id ORDER BY min(at)`,
  );
  const late = first.find(({ at }) => clock.now() - at > LATEST);
  const working = database.sql.get`SELECT count(*) AS count FROM scheduled_runs
    WHERE outcome = 'working'`;
  const next =
    late ??
    (first.length > 0 && Number(working?.['count']) < MOST_AT_ONCE
      ? first.find(({ accountId }) => hasFreeAgent(service, accountId))
      : undefined);
  const task = next && findTask(service, next.accountId, next.taskId);
  if (!task) return false;
  const giveUp = (reason: BlockReason) => {
    database.sql.run`DELETE FROM scheduled_runs WHERE id = ${next.id}`;
    refuseRun(service, task, next.at, reason);
  };
  const begin = () => {
    if (late) {
      database.sql.run`DELETE FROM scheduled_runs WHERE id = ${next.id}`;
      noteMissed(service, task, next.at, clock.now());
      // There was a model when its time came.
    } else if (!canBeDone(service, task) || !callFor(service, task, next.id, true)) {
      giveUp('no_assistant');
    } else forgetRefusals(service, task);
    tellTasks(service, task.accountId);
  };
  try {
    database.transaction(begin);
  } catch (error) {
    console.error(`The planned run ${next.id} could not begin:`, error);
    // All others would wait for it.
    database.transaction(() => giveUp('instruction_not_posted'));
  }
  return true;
}

const TRIALS_AN_HOUR = 5;

/** Tries it at once, as if the person had asked for it in the conversation. */
export function tryTask(
  service: Service,
  task: Task,
): { firing: true } | { firing: false; reason: string } {
  const { database, clock } = service;
  const since = clock.now() - 60 * 60 * 1000;
  const tried = database.sql.get`SELECT count(*) AS count FROM scheduled_runs
    WHERE task_id = ${task.id} AND is_trial = 1 AND at > ${since}`;
  if (Number(tried?.['count']) >= TRIALS_AN_HOUR) return { firing: false, reason: 'rate' };
  const reason = refusalFor(service, task);
  if (reason) return { firing: false, reason };
  return database.transaction(() => {
    const about = { at: clock.now(), outcome: 'queued', isTrial: true } as const;
    const entry = addEntry(service, task.id, about);
    if (!callFor(service, task, entry, false)) {
      database.sql.run`DELETE FROM scheduled_runs WHERE id = ${entry}`;
      return { firing: false, reason: 'no_assistant' };
    }
    tellTasks(service, task.accountId);
    return { firing: true };
  });
}

/** Puts an agent to work on it, in the conversation of the task. */
function callFor(service: Service, task: Task, entryId: string, canWait: boolean): boolean {
  const { accountId, name, objective, kind, example } = task;
  const caller = service.handedIn.find(({ callAgent }) => callAgent !== undefined);
  const called = caller?.callAgent?.({
    accountId,
    threadId: threadFor(service, task),
    title: name,
    name,
    words: objective,
    ambient: lastResults(service, task),
    metadata: { scheduleId: task.id },
    task: { isWatch: kind === 'watch', canWait },
    plays:
      example === null
        ? undefined
        : { scenario: scenarioOf(service, example), known: { example, isPlanned: 'yes' } },
  });
  if (!called) return false;
  service.database.sql.run`UPDATE scheduled_runs SET outcome = 'working', run_id = ${called.runId}
    WHERE id = ${entryId}`;
  return true;
}

/** Some examples are done by the area that they are about. */
const scenarioOf = ({ handedIn }: Service, example: ExampleKey): string =>
  handedIn.some(({ examples = [] }) => examples.some(({ name }) => name === example))
    ? example
    : 'plannedTask';

function threadFor(service: Service, task: Task): string {
  const { accountId, name: title, threadId, projectId } = task;
  if (threadId !== null && threads.find(service, accountId, threadId)) return threadId;
  const thread = newThread(service.clock.now(), projectId);
  const { id } = threads.create(service, accountId, { ...thread, title, kind: 'scheduled' });
  noteThread(service, task.id, id);
  return id;
}

const REMEMBERED = 3;

/** Only these does an agent know of earlier runs: a task would else cost more each time. */
function lastResults(service: Service, { id }: Task): string {
  const lines = runsOf(service, id)
    .flatMap(({ at, result }) => (result ? { at, ...result } : []))
    .slice(0, REMEMBERED)
    .map(({ at, title, summary }) => `${new Date(at).toISOString()} ${title}\n${summary}`);
  return lines.length > 0
    ? `The last results of this task, the newest first:\n\n${lines.join('\n\n')}`
    : '';
}
