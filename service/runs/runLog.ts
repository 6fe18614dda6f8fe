import * as v from 'valibot';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { RunEventType } from '#lib/bridge/runs/runEventTypes.ts';
import type { Fragment } from '#lib/bridge/runs/runFrames.ts';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import { clockOfThread } from '../threads/threadClock.ts';
import type { Run } from './runs.ts';

/** What a run told: the frames of its stream, which are its stored history too. */
export interface RunLog {
  fragment(run: Run, fragment: Fragment): void;
  event(run: Run, type: RunEventType, payload: Record<string, unknown>, text?: string): void;
  end(run: Run): void;
  /** Calls after each commit that told something of the run. */
  onTold(runId: string, listener: () => void): () => void;
}

export interface Frame {
  /** Grows with every frame, also over a restart. */
  id: number;
  name: string;
  data: unknown;
}

const eventSchema = v.object({
  eventType: v.string(),
  payload: v.record(v.string(), v.unknown()),
  runId: v.string(),
  agentId: v.string(),
  createdAt: v.string(),
  category: v.string(),
  level: v.string(),
  text: v.nullable(v.string()),
});

const eventRow = v.pipe(
  v.object({ id: v.number(), data: v.pipe(v.string(), v.parseJson(), eventSchema) }),
  v.transform(({ id, data }) => ({ id, event: { eventId: String(id), ...data } })),
);

const frameRow = v.object({
  id: v.number(),
  name: v.string(),
  data: v.pipe(v.string(), v.parseJson()),
});

const DAY = 24 * 60 * 60 * 1000;

export function openRunLog(service: Service): RunLog {
  const { clock, database } = service;
  const { sql } = database;
  const listeners = new Map<string, Set<() => void>>();
  // The words of an ended run stand in its messages; the pieces only serve who is just reading on.
  sql.run`DELETE FROM run_frames WHERE name = 'delta' AND run_id IN (SELECT id FROM runs WHERE
    status NOT IN ('queued', 'in_progress', 'suspended') AND created_at < ${clock.now() - DAY})`;

  const tell = ({ id, threadId }: Run, name: string, data: unknown) => {
    sql.run`INSERT INTO run_frames (run_id, thread_id, name, data)
      VALUES (${id}, ${threadId}, ${name}, ${JSON.stringify(data)})`;
    database.afterCommit(() => {
      for (const listener of listeners.get(id) ?? []) listener();
    });
  };

  return {
    fragment: (run, fragment) => tell(run, 'delta', fragment),
    event(run, eventType, payload, text) {
      // Lists of helpers say what each is doing.
      if (eventType === 'skill.phase' && run.helper) run.helper.phase = payload;
      const event: RunEvent = {
        eventType,
        payload,
        runId: run.id,
        agentId: run.id,
        createdAt: iso(clockOfThread(service, run.accountId, run.threadId).now()),
        ...kindOf(eventType),
        text: text ?? null,
      };
      tell(run, 'live', event);
    },
    end: (run) => tell(run, 'end', { status: run.status }),
    onTold(runId, listener) {
      const own = listeners.get(runId) ?? new Set();
      listeners.set(runId, own.add(listener));
      return () => {
        own.delete(listener);
        if (own.size === 0 && listeners.get(runId) === own) listeners.delete(runId);
      };
    },
  };
}

export function framesAfter({ database: { sql } }: Service, runId: string, id: number): Frame[] {
  const rows = sql.all`SELECT id, name, data FROM run_frames
    WHERE run_id = ${runId} AND id > ${id} ORDER BY id`;
  return rows.map((row) => {
    if (row['name'] !== 'live') return v.parse(frameRow, row);
    const { id, event } = v.parse(eventRow, row);
    return { id, name: 'live', data: event };
  });
}

export function newestFrame({ database: { sql } }: Service, runId: string): number {
  return Number(sql.get`SELECT max(id) AS id FROM run_frames WHERE run_id = ${runId}`?.['id'] ?? 0);
}

export function endFrame({ database: { sql } }: Service, runId: string): number {
  const row = sql.get`SELECT max(id) AS id FROM run_frames WHERE run_id = ${runId} AND name = 'end'`;
  return Number(row?.['id'] ?? 0);
}

/**
 * A page of a thread's events, the oldest first; `next` leads back in time. What helpers tell stands
 * with them alone. Pages choose the ids of threads, so the account decides too.
 */
export function eventsOfThread(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
  limit: number,
  before: number = Number.MAX_SAFE_INTEGER,
): { events: RunEvent[]; next: string | undefined } {
  const rows = sql.all`SELECT id, data FROM run_frames
    WHERE thread_id = ${threadId} AND name = 'live' AND id < ${before}
      AND (SELECT account_id FROM runs WHERE runs.id = run_id AND parent_id IS NULL) = ${accountId}
    ORDER BY id DESC LIMIT ${limit + 1}`;
  const { events, next } = pageOfEvents(rows, limit);
  return { events: events.toReversed(), next };
}

/** A page of a run's events from its start on; `total` counts them all. */
export function eventsOfRun(
  { database: { sql } }: Service,
  runId: string,
  limit: number,
  after = 0,
): { events: RunEvent[]; next: string | undefined; total: number } {
  const rows = sql.all`SELECT id, data FROM run_frames
    WHERE run_id = ${runId} AND name = 'live' AND id > ${after} ORDER BY id LIMIT ${limit + 1}`;
  const total = sql.get`SELECT count(*) AS total FROM run_frames
    WHERE run_id = ${runId} AND name = 'live'`?.['total'];
  return { ...pageOfEvents(rows, limit), total: Number(total) };
}

export function countEvents({ database: { sql } }: Service, runId: string, level: string): number {
  const row = sql.get`SELECT count(*) AS total FROM run_frames
    WHERE run_id = ${runId} AND name = 'live' AND data ->> 'level' = ${level}`;
  return Number(row?.['total']);
}

/** Why a run has failed, as its last event says. */
export function failureOf({ database: { sql } }: Service, runId: string): unknown {
  return sql.get`SELECT data ->> '$.payload.runErrorKind' AS kind FROM run_frames
    WHERE run_id = ${runId} AND name = 'live' AND data ->> '$.eventType' = 'run.failed'
    ORDER BY id DESC LIMIT 1`?.['kind'];
}

/** The addresses that a run's agent has read, and those that it could not read. */
export function pagesReadBy({ database: { sql } }: Service, runId: string) {
  const rows = sql.all`SELECT DISTINCT data ->> '$.payload.url' AS url,
      data ->> '$.payload.status' AS status FROM run_frames
    WHERE run_id = ${runId} AND name = 'live' AND data ->> '$.eventType' = 'tool.web_fetch_url'`;
  const withStatus = (status: string) =>
    rows.flatMap((row) => (row['status'] === status ? String(row['url']) : []));
  return { completed: withStatus('completed'), failed: withStatus('failed') };
}

/** The ids of the memories that a run's agent has in mind. */
export function memoriesOf({ database: { sql } }: Service, runId: string): string[] {
  const rows = sql.all`SELECT DISTINCT ids.value AS id
    FROM run_frames, json_each(data, '$.payload.ids') AS ids
    WHERE run_id = ${runId} AND name = 'live' AND data ->> '$.eventType' = 'memory.recalled'`;
  return rows.map(({ id }) => String(id));
}

/** One row more than the page holds says that there is another page. */
function pageOfEvents(rows: unknown[], limit: number) {
  const page = v.parse(v.array(eventRow), rows.slice(0, limit));
  return {
    events: page.map(({ event }) => event),
    next: rows.length > limit ? String(page.at(-1)?.id) : undefined,
  };
}

const ERRORS: ReadonlySet<RunEventType> = new Set([
  'run.failed',
  'tool.call_failed',
  'exception.caught',
  'step.node_parallel_failure',
  'artifact.writing.failed',
  'memory.compaction_failed',
]);

function kindOf(eventType: RunEventType): { category: string; level: string } {
  if (ERRORS.has(eventType)) return { category: 'error', level: 'exception' };
  if (eventType.startsWith('memory.')) return { category: 'memory', level: 'L2' };
  if (/^(re)?plan/.test(eventType)) return { category: 'plan', level: 'L2' };
  if (/^(run|stop|interrupt)\./.test(eventType)) return { category: 'lifecycle', level: 'L1' };
  if (eventType === 'thought.emitted') return { category: 'trace', level: 'L3' };
  return { category: 'action', level: 'L2' };
}
