import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import type { WireRun } from '#lib/bridge/channels/runs.ts';
import { EFFORT_LEVELS, PERMISSION_MODES } from '#lib/bridge/channels/turnSettings.ts';
import { CALIBRES } from '#lib/core/calibres.ts';
import { iso } from '../common/clock.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';

export const runMigrations: Migrations = {
  area: 'runs',
  steps: [
    `CREATE TABLE runs (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      status TEXT NOT NULL,
      created_at INTEGER NOT NULL,
      data TEXT NOT NULL
    ) STRICT;
    CREATE INDEX runs_of_thread ON runs (thread_id, created_at);
    CREATE INDEX active_runs ON runs (account_id) WHERE status IN ('queued', 'in_progress', 'suspended');
    CREATE TABLE run_frames (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      run_id TEXT NOT NULL REFERENCES runs ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      name TEXT NOT NULL,
      data TEXT NOT NULL
    ) STRICT;
    CREATE INDEX frames_of_run ON run_frames (run_id, id);
    CREATE INDEX events_of_thread ON run_frames (thread_id, id) WHERE name = 'live';`,
    // What a model read and said in a run, as it gets it back.
    `CREATE TABLE run_turns (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      run_id TEXT NOT NULL REFERENCES runs ON DELETE CASCADE,
      message TEXT NOT NULL
    ) STRICT;
    CREATE INDEX turns_of_run ON run_turns (run_id, id);`,
    // Helpers are runs of their own, and belong to the run whose agent started them.
    `ALTER TABLE runs ADD COLUMN parent_id TEXT;
    CREATE INDEX helpers_of_thread ON runs (thread_id, created_at) WHERE parent_id IS NOT NULL;
    CREATE INDEX helpers_of_run ON runs (parent_id) WHERE parent_id IS NOT NULL;
    CREATE TABLE run_tasks (
      id TEXT PRIMARY KEY,
      run_id TEXT NOT NULL REFERENCES runs ON DELETE CASCADE,
      account_id TEXT NOT NULL,
      thread_id TEXT NOT NULL,
      command TEXT NOT NULL,
      status TEXT NOT NULL,
      started_at INTEGER NOT NULL,
      due_at INTEGER NOT NULL,
      ended_at INTEGER,
      exit_code INTEGER
    ) STRICT;
    CREATE INDEX tasks_of_thread ON run_tasks (thread_id, started_at);
    CREATE INDEX tasks_of_run ON run_tasks (run_id);
    CREATE INDEX running_tasks ON run_tasks (due_at) WHERE status = 'running';`,
  ],
};

const statusSchema = v.picklist([
  'queued',
  'in_progress',
  'suspended',
  'completed',
  'failed',
  'stopped',
  'killed',
]);

const questionSchema = v.object({
  interruptId: v.string(),
  payload: v.record(v.string(), v.unknown()),
  /** The placeholder that the answer fills. */
  answer: v.string(),
  since: v.number(),
});
export type OpenQuestion = v.InferOutput<typeof questionSchema>;

/** What a model's agent goes by, beside the turns of the run. */
const thinkingSchema = v.object({
  tier: v.picklist(CALIBRES),
  effort: v.picklist(EFFORT_LEVELS),
  permissionMode: v.picklist(PERMISSION_MODES),
  /** How often the model was asked. */
  asked: v.number(),
  /** How often in a row it gave no answer. */
  lacking: v.number(),
  /** How many answers in a row had calls that could not be read, and which was the last of them. */
  unread: v.number(),
  unreadIn: v.optional(v.number()),
  /** Of the answer under way, the text before the one that is being written. */
  said: v.string(),
  /** The text under way was cut for its length, and is continued. */
  continued: v.boolean(),
  /** The calls that were told of while the model was writing them, and since when. */
  announced: v.array(v.object({ stepId: v.string(), toolName: v.string(), since: v.number() })),
  /** When the last step began. */
  beganAt: v.number(),
  /** The files that the person got a link to. */
  handed: v.array(v.string()),
  /** The groups of tools that have joined the conversation, in their order. */
  joined: v.optional(v.array(v.string()), []),
  /** How full its window is, in tokens; null before the first answer. */
  use: v.nullable(v.object({ fixed: v.number(), all: v.number(), window: v.number() })),
});
export type Thinking = v.InferOutput<typeof thinkingSchema>;

/** What a run knows of itself that helps another one. */
const helperSchema = v.object({
  parentId: v.string(),
  /** The call of the parent that started it, and its place among those that were started there. */
  stepId: v.string(),
  place: v.number(),
  /** Counted from 1: a new attempt has the place of the one that failed. */
  attempt: v.number(),
  agentType: v.string(),
  /** Where its report goes. */
  reportPath: v.string(),
  /** What it told last of how far it is. */
  phase: v.nullable(v.record(v.string(), v.unknown())),
  /** Why it was stopped, or broke off. */
  cause: v.nullable(v.string()),
});
export type Helper = v.InferOutput<typeof helperSchema>;

/** Everything that a restarted service needs to go on. Instants are epoch milliseconds. */
const dataSchema = v.object({
  name: v.string(),
  /** What it is about, in the person's words. */
  subject: v.string(),
  locale: v.picklist(SUPPORTED_LOCALES),
  scenario: v.string(),
  /** The step under way, counted from 0. */
  step: v.number(),
  /** When the step began; null before that. */
  stepSince: v.nullable(v.number()),
  /** What the step writes, and how much of it is written. */
  writing: v.nullable(
    v.object({ kind: v.picklist(['text', 'reasoning']), text: v.string(), written: v.number() }),
  ),
  /** The call under way: what it is for, and with what. */
  call: v.optional(
    v.nullable(
      v.object({
        title: v.string(),
        args: v.record(v.string(), v.unknown()),
        /** Of a step of its own; without it, that of the step under way. */
        stepId: v.optional(v.string()),
        /** False while the person is asked about it. */
        begun: v.optional(v.boolean(), true),
        /** The person has allowed it. */
        allowed: v.optional(v.boolean(), false),
        /** What was said to it in the person's place. */
        judged: v.optional(v.picklist(['pass', 'ask'])),
        /** Of what the person is asked by name: their answer holds for it from then on. */
        about: v.optional(v.array(v.string())),
        /** What the person answered last. */
        answer: v.optional(v.record(v.string(), v.unknown())),
      }),
    ),
    null,
  ),
  /** Null for an agent that follows an example. */
  thinking: v.optional(v.nullable(thinkingSchema), null),
  /** Null for a run that a person started. */
  helper: v.optional(v.nullable(helperSchema), null),
  /** Of a planned run: see `AgentCall`. */
  task: v.optional(v.nullable(v.object({ isWatch: v.boolean(), canWait: v.boolean() })), null),
  /** How many calls the step has made already, when it makes several. */
  calls: v.optional(v.number(), 0),
  /** How far the report is that the step writes: in which section, and how much of that. */
  report: v.optional(
    v.nullable(v.object({ section: v.number(), written: v.number(), words: v.number() })),
    null,
  ),
  /** It has read what pages, files or other people say: nothing that it wants to keep is the person's word alone. */
  untrusted: v.optional(v.boolean(), false),
  /** What it may take away or change, or may not, as the person has said: by the path of a file or the id of an artefact. */
  leave: v.optional(v.record(v.string(), v.boolean()), {}),
  /** What the person is asked now. */
  questions: v.optional(v.array(questionSchema), []),
  /** By placeholder, what the person answered and what tools found. */
  answers: v.record(v.string(), v.string()),
  stopping: v.boolean(),
  startedAt: v.nullable(v.number()),
  endedAt: v.nullable(v.number()),
});

const rowSchema = v.pipe(
  v.object({
    id: v.string(),
    accountId: v.string(),
    threadId: v.string(),
    status: statusSchema,
    createdAt: v.number(),
    data: v.pipe(v.string(), v.parseJson(), dataSchema),
  }),
  v.transform(({ data, ...row }) => ({ ...row, ...data })),
);

/** A run as it is stored; functions change it and `saveRun` keeps the change. */
export type Run = v.InferOutput<typeof rowSchema>;

export type HelperRun = Run & { helper: Helper };

export function isHelper(run: Run): run is HelperRun {
  return run.helper !== null;
}

/**
 * Where the words to and from a run's agent stand: in its thread, or, of a helper, apart from it under
 * the helper's own id.
 */
export function talkOf({ id, threadId, helper }: Run): string {
  return helper ? id : threadId;
}

/** What holds of a run on which nobody has worked yet. */
export const UNTOUCHED = {
  step: 0,
  stepSince: null,
  writing: null,
  call: null,
  thinking: null,
  helper: null,
  task: null,
  calls: 0,
  report: null,
  untrusted: false,
  leave: {},
  questions: [],
  answers: {},
  stopping: false,
  startedAt: null,
  endedAt: null,
} satisfies Partial<Run>;

/** The same of a model that has not been asked yet. */
export const UNTHOUGHT = {
  asked: 0,
  lacking: 0,
  unread: 0,
  said: '',
  continued: false,
  announced: [],
  beganAt: 0,
  handed: [],
  use: null,
} satisfies Partial<Thinking>;

export function isActive({ status }: Run): boolean {
  return status === 'queued' || status === 'in_progress' || status === 'suspended';
}

export function insertRun({ database: { sql } }: Service, run: Run): void {
  const { id, accountId, threadId, status, createdAt, ...data } = run;
  sql.run`INSERT INTO runs (id, account_id, thread_id, status, created_at, parent_id, data) VALUES
    (${id}, ${accountId}, ${threadId}, ${status}, ${createdAt}, ${data.helper?.parentId ?? null},
      ${JSON.stringify(data)})`;
}

export function saveRun({ database: { sql } }: Service, run: Run): void {
  const { id, accountId: _, threadId: _2, status, createdAt: _3, ...data } = run;
  sql.run`UPDATE runs SET status = ${status}, data = ${JSON.stringify(data)} WHERE id = ${id}`;
}

/** Removes those of a thread, with what they told, and gives their ids. */
export function removeRuns(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): string[] {
  const removed = sql.all`DELETE FROM runs
    WHERE thread_id = ${threadId} AND account_id = ${accountId} RETURNING id`;
  return removed.map(({ id }) => String(id));
}

/** The run, whoever's it is: for the agent that works on it. */
export function readRun({ database: { sql } }: Service, id: string): Run | undefined {
  const row = sql.get`SELECT id, account_id AS accountId, thread_id AS threadId, status,
    created_at AS createdAt, data FROM runs WHERE id = ${id}`;
  return row && v.parse(rowSchema, row);
}

export function findRun(service: Service, accountId: string, id: string): Run | undefined {
  const run = readRun(service, id);
  return run?.accountId === accountId ? run : undefined;
}

/** Those that a person started, the newest first. */
export function runsOfThread(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
  { start, limit }: { start: number; limit: number },
): Run[] {
  return v.parse(
    v.array(rowSchema),
    sql.all`SELECT id, account_id AS accountId, thread_id AS threadId, status,
      created_at AS createdAt, data FROM runs
      WHERE thread_id = ${threadId} AND account_id = ${accountId} AND parent_id IS NULL
      ORDER BY created_at DESC, rowid DESC LIMIT ${limit} OFFSET ${start}`,
  );
}

/** Whether an agent has read in the thread what pages, files or other people say: a model reads it again. */
export function hasUntrusted(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): boolean {
  const row = sql.get`SELECT 1 FROM runs WHERE thread_id = ${threadId} AND account_id = ${accountId}
    AND data ->> '$.untrusted' = 1 LIMIT 1`;
  return row !== undefined;
}

/** The planned runs of a conversation. */
export function plannedIn(
  { database: { sql } }: Service,
  { accountId, threadId }: Pick<Run, 'accountId' | 'threadId'>,
): string[] {
  const rows = sql.all`SELECT id FROM runs WHERE thread_id = ${threadId}
    AND account_id = ${accountId} AND data ->> '$.task' IS NOT NULL`;
  return rows.map(({ id }) => String(id));
}

/** The groups of tools that have joined a conversation, in the order in which they came. */
export function joinedIn(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): string[] {
  const rows = sql.all`SELECT one.value AS name FROM runs, json_each(data, '$.thinking.joined') AS one
    WHERE thread_id = ${threadId} AND account_id = ${accountId} AND parent_id IS NULL
    ORDER BY runs.created_at, runs.rowid, one.key`;
  return [...new Set(rows.map(({ name }) => String(name)))];
}

/** Whether the person has let an agent change an artefact in the thread. */
export function hasLeave(
  { database: { sql } }: Service,
  { accountId, threadId }: Pick<Run, 'accountId' | 'threadId'>,
  artifactId: string,
): boolean {
  const row = sql.get`SELECT 1 FROM runs, json_each(data, '$.leave') AS given
    WHERE thread_id = ${threadId} AND account_id = ${accountId}
      AND given.key = ${artifactId} AND given.value = 1 LIMIT 1`;
  return row !== undefined;
}

/** The helpers of all runs of a thread, the newest first. */
export function helpersOfThread(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): HelperRun[] {
  const rows = sql.all`SELECT id, account_id AS accountId, thread_id AS threadId, status,
      created_at AS createdAt, data FROM runs
      WHERE thread_id = ${threadId} AND account_id = ${accountId} AND parent_id IS NOT NULL
      ORDER BY created_at DESC, rowid DESC`;
  return v.parse(v.array(rowSchema), rows).filter(isHelper);
}

/** The helpers that a run has started, the oldest first. */
export function helpersOfRun({ database: { sql } }: Service, parentId: string): HelperRun[] {
  const rows = sql.all`SELECT id, account_id AS accountId, thread_id AS threadId, status,
      created_at AS createdAt, data FROM runs
      WHERE parent_id = ${parentId} ORDER BY created_at, rowid`;
  return v.parse(v.array(rowSchema), rows).filter(isHelper);
}

/** Of one account, or of all; the oldest first. */
export function activeRuns({ database: { sql } }: Service, accountId?: string): Run[] {
  return v.parse(
    v.array(rowSchema),
    sql.all`SELECT id, account_id AS accountId, thread_id AS threadId, status,
      created_at AS createdAt, data FROM runs
      WHERE status IN ('queued', 'in_progress', 'suspended')
        AND (${accountId ?? null} IS NULL OR account_id = ${accountId ?? null})
      ORDER BY created_at, rowid`,
  );
}

export function wireRun(run: Run): WireRun {
  return {
    id: run.id,
    threadId: run.threadId,
    status: run.status,
    name: run.name,
    createdAt: iso(run.createdAt),
    startedAt: iso(run.startedAt),
    endedAt: iso(run.endedAt),
    producedEffects: [],
  };
}
