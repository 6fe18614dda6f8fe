import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { nextCronRun } from '#lib/core/cron/cronRules.ts';
import { tasksHref } from '#lib/core/routes/tasks.ts';
import type { BlockReason } from '#lib/tasks/records.ts';
import { words } from '../area/words.ts';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import type { DueTime, OnTime } from '../common/timetable.ts';
import { notify } from '../notifications/notices.ts';
import { skippedTime } from './clockSteps.ts';
import {
  forgetTimes,
  isSlowed,
  planSkipped,
  planTask,
  RUN,
  SKIPPED,
  slowedUntil,
} from './planning.ts';
import { reasonText } from './reasons.ts';
import { addEntry, openEntry } from './taskRuns.ts';
import { canBeDone, findTask, forgetOnce, isBlocked, noteRefusals, type Task } from './tasks.ts';
import { tellTasks } from './tellTasks.ts';

/** So late a run still makes sense. */
export const LATEST = 60 * 60 * 1000;

/** The time of a task has come, perhaps while the service was off: then several may have. */
const runDue: OnTime = (service, due) => {
  const task = findTask(service, due.accountId, due.id);
  if (!task) return forgetTimes(service, due.id);
  if (task.kind === 'once') forgetOnce(service, task.id);
  else planSkipped(service, task);
  const now = service.clock.now();
  const latest = latestOf(task, due, now);
  if (isSlowed(service, task) && latest < slowedUntil(service, task)) return;
  const isTooLate = now - latest > LATEST;
  if (isTooLate || latest > due.at) noteMissed(service, task, due.at, now);
  if (!isTooLate) takeOn(service, task, latest);
  tellTasks(service, task.accountId);
};

/** The last time that has come: only that one may still be kept. */
function latestOf({ kind, cron, zone }: Task, { at }: DueTime, now: number): number {
  let latest = at;
  if (kind === 'once') return latest;
  let next = nextCronRun(cron, zone, Math.max(at, now - LATEST - 1));
  while (next <= now) {
    latest = next;
    next = nextCronRun(cron, zone, next);
  }
  return latest;
}

/** One entry for all times that have passed since. */
export function noteMissed(service: Service, task: Task, dueAt: number, now: number): void {
  const lateMinutes = Math.round((now - dueAt) / 60_000);
  const args = { dueAt: iso(dueAt), lateMinutes };
  addEntry(service, task.id, { at: dueAt, outcome: 'missed', reason: 'too_late', args });
}

/** Why no agent can take it on at this moment. */
export function refusalFor(service: Service, task: Task): BlockReason | undefined {
  const open = openEntry(service, task.id);
  if (open) return open.isWaiting ? 'still_waiting' : 'turn_open';
  return canBeDone(service, task) ? undefined : 'no_assistant';
}

/** It begins as soon as an agent is free for it. */
function takeOn(service: Service, task: Task, at: number): void {
  const reason = refusalFor(service, task);
  if (reason) refuseRun(service, task, at, reason);
  else addEntry(service, task.id, { at, outcome: 'queued' });
}

/** A task that is refused again and again for the same reason waits until somebody looks at it. */
export function refuseRun(service: Service, task: Task, at: number, reason: BlockReason): void {
  addEntry(service, task.id, { at, outcome: 'refused', reason });
  const refusals = task.refusedFor === reason ? task.refusals + 1 : 1;
  const refused = { ...task, refusedFor: reason, refusals };
  noteRefusals(service, refused);
  if (!isBlocked(refused)) return;
  forgetTimes(service, task.id);
  if (task.silent) return;
  const { accountId, name } = task;
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  const why = reasonText(service, task, reason);
  const title = BLOCKED[locale].replace('{{name}}', () => name).replace('{{why}}', () => why);
  notify(service, accountId, { topic: 'cadence.result', title, url: tasksHref() });
}

/** What was refused before no longer counts. */
export function forgetRefusals(service: Service, task: Task): void {
  if (task.refusals === 0) return;
  const freed = { ...task, refusedFor: null, refusals: 0 };
  noteRefusals(service, freed);
  if (isBlocked(task)) planTask(service, freed);
}

const BLOCKED = words(
  '« {{name}} » est bloquée. {{why}}',
  '“{{name}}” is blocked. {{why}}',
  '«{{name}}» ist blockiert. {{why}}',
  '«{{name}}» è bloccato. {{why}}',
  '«{{name}}» está bloqueada. {{why}}',
  '«{{name}}» está bloqueada. {{why}}',
);

const noteSkipped: OnTime = (service, { accountId, id, at }) => {
  const task = findTask(service, accountId, id);
  const skipped = task && skippedTime(task.cron, task.zone, at - 60_000, at + 60_000);
  if (!task || !skipped) return;
  const args = { tz: task.zone, wall: skipped.wall };
  addEntry(service, id, { at, outcome: 'missed', reason: 'clock_stepped_over', args });
  tellTasks(service, accountId);
};

export const taskTimes = { [RUN]: runDue, [SKIPPED]: noteSkipped };
