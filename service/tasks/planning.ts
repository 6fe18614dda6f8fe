import { nextCronRun } from '#lib/core/cron/cronRules.ts';
import { unreadResults } from '../activity/counts.ts';
import type { Service } from '../common/service.ts';
import { clearTime, nextTime, setTime } from '../common/timetable.ts';
import { skippedTime } from './clockSteps.ts';
import { isBlocked, type Task } from './tasks.ts';

/** Under these kinds its times stand in the timetable. */
export const RUN = 'task.run';
export const SKIPPED = 'task.skipped';

const HOUR = 60 * 60 * 1000;
const WEEK = 7 * 24 * HOUR;

/** With so many results that nobody has read, a task runs once a week. */
const MOST_UNREAD = 10;

export function forgetTimes(service: Service, id: string): void {
  clearTime(service, RUN, id);
  clearTime(service, SKIPPED, id);
}

/** Writes its next time into the timetable, or takes it out. */
export function planTask(service: Service, task: Task): void {
  const { id, accountId, kind, onceAt, cron, zone, paused } = task;
  forgetTimes(service, id);
  if (paused || isBlocked(task)) return;
  if (kind !== 'once') setTime(service, { kind: RUN, id, accountId }, { cron, zone });
  else if (onceAt !== null && onceAt > service.clock.now())
    setTime(service, { kind: RUN, id, accountId }, { at: onceAt });
  else return;
  planSkipped(service, task);
}

/** Clocks that go forward may skip a time: that is noted in the moment in which it would have come. */
export function planSkipped(service: Service, { id, accountId, cron, zone }: Task): void {
  const next = nextTime(service, RUN, id);
  const skipped = next && skippedTime(cron, zone, service.clock.now(), next);
  if (skipped) setTime(service, { kind: SKIPPED, id, accountId }, { at: skipped.at });
}

export const isSlowed = (service: Service, { id, accountId, kind }: Task): boolean =>
  kind !== 'once' && (unreadResults(service, accountId).get(id)?.count ?? 0) >= MOST_UNREAD;

/** When a slowed task may run again. A week with a change of the clocks may have an hour less. */
export function slowedUntil({ database: { sql } }: Service, { id }: Task): number {
  const row = sql.get`SELECT max(at) AS at FROM scheduled_runs
    WHERE task_id = ${id} AND is_trial = 0 AND outcome NOT IN ('refused', 'missed')`;
  return Number(row?.['at'] ?? 0) + WEEK - HOUR;
}

export function nextRunOf(service: Service, task: Task): number | null {
  const next = nextTime(service, RUN, task.id) ?? null;
  if (next === null || !isSlowed(service, task)) return next;
  const from = slowedUntil(service, task);
  return from <= next ? next : nextCronRun(task.cron, task.zone, from - 1);
}
