import { setTimeout } from 'node:timers/promises';
import * as v from 'valibot';
import { nextCronRun } from '#lib/core/cron/cronRules.ts';
import type { Migrations } from './database.ts';
import { lookAgain } from './lookAgain.ts';
import type { Service } from './service.ts';

/**
 * What happens by the clock: reminders, sessions, the work of agents. It stands in the database, so a restart finds it again. An area
 * hands in `onTime` by kind, and writes down when with `setTime`.
 */
export const timetableMigrations: Migrations = {
  area: 'timetable',
  steps: [
    `CREATE TABLE timetable (
      kind TEXT NOT NULL,
      id TEXT NOT NULL,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      cron TEXT,
      zone TEXT NOT NULL,
      next_at INTEGER NOT NULL,
      PRIMARY KEY (kind, id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX timetable_by_time ON timetable (next_at);`,
  ],
};

/** Nobody wants to be reminded of the morning in the evening. */
const LATEST = 60 * 60 * 1000;

export interface TimedAt {
  /** What it is for whoever hands in `onTime`. */
  kind: string;
  id: string;
  accountId: string;
}

/** A time that has come. */
export interface DueTime extends TimedAt {
  /** When it was to be, in epoch milliseconds. */
  at: number;
  /** The service was off, or the computer asleep, for more than an hour: most things are then left out. */
  isMissed: boolean;
}

export type OnTime = (service: Service, due: DueTime) => void;

/** Again and again by a cron rule, or once at an instant. Replaces what stood there of that kind and id. */
export function setTime(
  { database: { sql }, clock }: Service,
  { kind, id, accountId }: TimedAt,
  when: { cron: string; zone: string } | { at: number },
): number {
  const { cron = null, zone = '' } = 'at' in when ? {} : when;
  const next = 'at' in when ? when.at : nextCronRun(when.cron, when.zone, clock.now());
  sql.run`INSERT OR REPLACE INTO timetable
    VALUES (${kind}, ${id}, ${accountId}, ${cron}, ${zone}, ${next})`;
  return next;
}

export function clearTime({ database: { sql } }: Service, kind: string, id: string): void {
  sql.run`DELETE FROM timetable WHERE kind = ${kind} AND id = ${id}`;
}

/** When it comes next, in epoch milliseconds. */
export function nextTime(
  { database: { sql } }: Service,
  kind: string,
  id: string,
): number | undefined {
  const row = sql.get`SELECT next_at AS at FROM timetable WHERE kind = ${kind} AND id = ${id}`;
  return row && Number(row['at']);
}

const dueRows = v.array(
  v.object({
    kind: v.string(),
    id: v.string(),
    accountId: v.string(),
    cron: v.nullable(v.string()),
    zone: v.string(),
    at: v.number(),
  }),
);

export const openTimetable = (service: Service): { stop(): void } =>
  lookAgain(async () => {
    while (!service.stopping.aborted && callDue(service, SLICE_MS)) await setTimeout(SLICE_MS);
  }, 'What was to happen by the clock failed:');

/** When much is due in one minute, others have every second moment of so many milliseconds. */
const SLICE_MS = 5;

/**
 * A time moves on before anything is done: what fails, or ends the service, does not come again and again. Answers whether
 * something is left after so many milliseconds.
 */
export function callDue(service: Service, most = Infinity): boolean {
  const { database, clock, handedIn } = service;
  const now = clock.now();
  const due = v.parse(
    dueRows,
    database.sql.all`SELECT kind, id, account_id AS accountId, cron, zone, next_at AS at
      FROM timetable WHERE next_at <= ${now} ORDER BY next_at, kind, id`,
  );
  const until = performance.now() + most;
  for (const { cron, zone, ...time } of due) {
    if (performance.now() > until) return true;
    database.transaction(() => {
      if (cron === null) clearTime(service, time.kind, time.id);
      else setTime(service, time, { cron, zone });
    });
    const told = { ...time, isMissed: now - time.at > LATEST };
    for (const { onTime } of handedIn) {
      try {
        database.transaction(() => onTime?.[time.kind]?.(service, told));
      } catch (error) {
        // The next one must not wait for it.
        console.error(`What was to happen by the clock (${time.kind}) failed:`, error);
      }
    }
  }
  return false;
}
