import { activityHref } from '#lib/core/routes/activity.ts';
import { withQuery } from '#lib/core/routes/address.ts';
import { threadHref } from '#lib/core/routes/threads.ts';
import type { FollowedRun } from '../area/followed.ts';
import type { Service } from '../common/service.ts';
import { notify } from '../notifications/notices.ts';
import { failureOf } from '../runs/runLog.ts';
import { readRun } from '../runs/runs.ts';
import { forgetRefusals } from './dueTasks.ts';
import { entryOfRun, noteOutcome, type TaskRun } from './taskRuns.ts';
import { findTask } from './tasks.ts';
import { tellTasks } from './tellTasks.ts';

/** The page of an item, beside the others of its task. */
export const itemHref = (itemId: string, taskId: string): string =>
  withQuery(activityHref(), { open: itemId, schedule: taskId });

/** Keeps what becomes of a planned run, and tells the person of its end. */
export function followRun(service: Service, { id, state }: FollowedRun): void {
  const entry = entryOfRun(service, id);
  const run = entry && readRun(service, id);
  const task = run && findTask(service, run.accountId, entry.taskId);
  if (!task) return;
  const { accountId } = task;
  if (state !== 'over') {
    noteOutcome(service, entry.id, state);
    return tellTasks(service, accountId);
  }
  const outcome = endOf(service, entry, run.status);
  noteOutcome(service, entry.id, outcome);
  if (outcome === 'completed' || outcome === 'empty') forgetRefusals(service, task);
  if (task.webhookUrl !== null && outcome !== 'empty')
    service.database.sql.run`UPDATE scheduled_runs SET hook_at = ${service.clock.now()}
      WHERE id = ${entry.id}`;
  tellTasks(service, accountId);
  if (task.silent) return;
  const { result } = entry;
  if (result) {
    const url = itemHref(result.itemId, task.id);
    notify(service, accountId, { topic: 'cadence.result', title: result.title, url });
  } else if (outcome === 'failed') {
    const url = threadHref(run.threadId);
    notify(service, accountId, { topic: 'agent.failed', title: task.name, url });
  }
}

/** What a run has filed counts, whatever became of it afterwards. */
function endOf(
  service: Service,
  { runId, result }: TaskRun,
  status: string,
): 'completed' | 'empty' | 'failed' | 'unfinished' {
  if (result) return 'completed';
  if (status === 'completed') return 'empty';
  const isLost = failureOf(service, runId ?? '') === 'died_in_acting_call';
  return status === 'failed' && !isLost ? 'failed' : 'unfinished';
}
