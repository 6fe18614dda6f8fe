import * as v from 'valibot';
import type { ThreadCounts } from '#lib/bridge/channels/listedThreads.ts';
import type { Migrations } from '../../common/database.ts';
import { matchOf, searchText } from '../../common/searchText.ts';
import type { Service } from '../../common/service.ts';

/**
 * What lists know of the conversations, so that none has to read them all: one row each, which
 * `threads` keeps, and in it the place that the person gave the conversation.
 */
export const threadListMigrations: Migrations = {
  area: 'threadLists',
  steps: [
    `CREATE TABLE thread_sections (
      position INTEGER PRIMARY KEY AUTOINCREMENT,
      id TEXT NOT NULL UNIQUE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      name TEXT NOT NULL,
      folded INTEGER NOT NULL DEFAULT 0
    ) STRICT;
    CREATE INDEX sections_of_account ON thread_sections (account_id, position);
    CREATE TABLE listed_threads (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      id TEXT NOT NULL,
      title TEXT NOT NULL,
      state INTEGER NOT NULL,
      scheduled INTEGER NOT NULL,
      unread INTEGER NOT NULL,
      archived INTEGER NOT NULL,
      project_id TEXT,
      awaiting_since INTEGER,
      last_activity_at INTEGER NOT NULL,
      pinned INTEGER NOT NULL DEFAULT 0,
      section_id TEXT REFERENCES thread_sections (id) ON DELETE SET NULL,
      PRIMARY KEY (account_id, id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX threads_by_activity ON listed_threads (account_id, archived, last_activity_at DESC, id);
    CREATE INDEX waiting_threads ON listed_threads (account_id, awaiting_since DESC)
      WHERE awaiting_since IS NOT NULL;
    CREATE INDEX pinned_threads ON listed_threads (account_id, last_activity_at DESC, id) WHERE pinned;
    CREATE INDEX threads_of_section ON listed_threads (section_id) WHERE section_id IS NOT NULL;
    INSERT INTO listed_threads SELECT account_id, id, lower(coalesce(data ->> '$.title', '')),
      CASE WHEN data ->> '$.awaitingSince' IS NOT NULL THEN 0
        WHEN coalesce(data ->> '$.status', 'idle') <> 'idle' THEN 1 ELSE 2 END,
      coalesce(data ->> '$.kind', 'main') = 'scheduled', 0, 0, data ->> '$.projectId',
      data ->> '$.awaitingSince', data ->> '$.lastActivityAt', 0, NULL
      FROM records WHERE kind = 'thread';
    CREATE TABLE thread_menus (
      account_id TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
      pinned_folded INTEGER NOT NULL
    ) STRICT;`,
  ],
};

/** Sorted by state, the one that asks most of the person comes first. */
const STATES = ['waiting', 'running', 'resting'] as const;
type State = (typeof STATES)[number];

interface IndexedThread {
  id: string;
  title: string | null;
  state: State;
  kind: string;
  unread: boolean;
  archivedAt: number | null;
  projectId: string | null;
  awaitingSince: number | null;
  lastActivityAt: number;
}

export function listThread(
  { database: { sql } }: Service,
  accountId: string,
  { id, title, state, kind, unread, archivedAt, projectId, ...dates }: IndexedThread,
): void {
  // A row that is there keeps its place.
  sql.run`INSERT INTO listed_threads (account_id, id, title, state, scheduled, unread, archived,
      project_id, awaiting_since, last_activity_at)
    VALUES (${accountId}, ${id}, ${searchText(title ?? '')}, ${STATES.indexOf(state)},
      ${Number(kind === 'scheduled')}, ${Number(unread)}, ${Number(archivedAt !== null)},
      ${projectId}, ${dates.awaitingSince}, ${dates.lastActivityAt})
    ON CONFLICT DO UPDATE SET title = excluded.title, state = excluded.state,
      scheduled = excluded.scheduled, unread = excluded.unread, archived = excluded.archived,
      project_id = excluded.project_id, awaiting_since = excluded.awaiting_since,
      last_activity_at = excluded.last_activity_at`;
}

export function unlistThread({ database: { sql } }: Service, accountId: string, id: string): void {
  sql.run`DELETE FROM listed_threads WHERE account_id = ${accountId} AND id = ${id}`;
}

/** What a list of conversations may be asked for; what is left out does not matter. */
export interface ThreadFilter {
  /** Words that stand in the title, or were said. */
  words?: string | undefined;
  state?: State | 'scheduled' | 'archived' | undefined;
  /** Everything here runs in the cloud, and belongs to no patient. */
  place?: 'cloud' | 'device' | undefined;
  attachedTo?: 'project' | 'patient' | undefined;
  projectId?: string | undefined;
  pinned?: boolean | undefined;
  sort?: 'activity' | 'name' | 'state' | 'place' | undefined;
  order?: 'asc' | 'desc' | undefined;
}

interface FoundThreads {
  ids: string[];
  /** How many there are, also before and after these. */
  total: number;
}

export function findThreads(
  service: Service,
  accountId: string,
  filter: ThreadFilter,
  start: number,
  limit: number,
): FoundThreads {
  const { words = '', state = null, place = null, attachedTo = null, projectId = null } = filter;
  const pinned = filter.pinned === undefined ? null : Number(filter.pinned);
  const { sort = 'activity', order = sort === 'activity' ? 'desc' : 'asc' } = filter;
  const narrows = [words || null, state, place, attachedTo, projectId, pinned];
  if (sort === 'activity' && order === 'desc' && narrows.every((wanted) => wanted === null)) {
    return latestPage(service, accountId, start, limit);
  }
  const titleWords = JSON.stringify(searchText(words).split(' '));
  const activity = STATES.findIndex((one) => one === state);
  const rows = v.parse(
    v.array(v.object({ id: v.string(), total: v.number() })),
    service.database.sql.all`WITH found AS (
        SELECT id, last_activity_at, CASE ${sort} WHEN 'activity' THEN last_activity_at
          WHEN 'name' THEN title WHEN 'state' THEN state END AS key
        FROM listed_threads
        WHERE account_id = ${accountId} AND archived = (${state} IS 'archived')
          AND (${activity} < 0 OR state = ${activity})
          AND (${state} IS NOT 'scheduled' OR scheduled)
          AND ${place} IS NOT 'device'
          AND (${attachedTo} IS NULL OR (${attachedTo} = 'project' AND project_id IS NOT NULL))
          AND (${projectId} IS NULL OR project_id = ${projectId})
          AND (${pinned} IS NULL OR pinned = ${pinned})
          AND (NOT EXISTS (SELECT 1 FROM json_each(${titleWords}) WHERE instr(title, value) = 0) OR id IN (
            SELECT thread_id FROM message_words JOIN messages ON position = message_words.rowid
            WHERE message_words MATCH ${matchOf(words)} AND account_id = ${accountId}))
      )
      SELECT id, count(*) OVER () AS total FROM found
      ORDER BY CASE WHEN ${order} = 'desc' THEN key END DESC, CASE WHEN ${order} = 'asc' THEN key END,
        last_activity_at DESC, id
      LIMIT ${limit} OFFSET ${start}`,
  );
  // No row tells the total of a page that begins after the end.
  if (rows.length === 0 && start > 0) {
    return { ids: [], total: findThreads(service, accountId, filter, 0, 1).total };
  }
  return { ids: rows.map(({ id }) => id), total: rows[0]?.total ?? 0 };
}

/** The list as most people see it, which an index has ready. */
function latestPage(
  service: Service,
  accountId: string,
  start: number,
  limit: number,
): FoundThreads {
  const ids = idsOf(service.database.sql.all`SELECT id FROM listed_threads
    WHERE account_id = ${accountId} AND archived = 0
    ORDER BY last_activity_at DESC, id LIMIT ${limit} OFFSET ${start}`);
  return { ids, total: countThreads(service, accountId).all };
}

const countsSchema = v.object({
  all: v.number(),
  unread: v.number(),
  waiting: v.number(),
  running: v.number(),
  scheduled: v.number(),
  archived: v.number(),
});

/** Of an account, or of one of its projects. */
export function countThreads(
  { database: { sql } }: Service,
  accountId: string,
  projectId: string | null = null,
): ThreadCounts {
  const row = sql.get`SELECT count(*) FILTER (WHERE NOT archived) AS "all",
      count(*) FILTER (WHERE NOT archived AND unread) AS unread,
      count(*) FILTER (WHERE NOT archived AND state = 0) AS waiting,
      count(*) FILTER (WHERE NOT archived AND state = 1) AS running,
      count(*) FILTER (WHERE NOT archived AND scheduled) AS scheduled,
      count(*) FILTER (WHERE archived) AS archived
    FROM listed_threads
    WHERE account_id = ${accountId} AND (${projectId} IS NULL OR project_id = ${projectId})`;
  return v.parse(countsSchema, row);
}

/** How many conversations each project has, without the archived ones. */
export function countThreadsByProject(
  { database: { sql } }: Service,
  accountId: string,
): Map<string, number> {
  const rows = sql.all`SELECT project_id AS id, count(*) AS count FROM listed_threads
    WHERE account_id = ${accountId} AND NOT archived AND project_id IS NOT NULL GROUP BY project_id`;
  return new Map(rows.map(({ id, count }) => [String(id), Number(count)]));
}

export function idsInProject(
  { database: { sql } }: Service,
  accountId: string,
  projectId: string,
): string[] {
  return idsOf(sql.all`SELECT id FROM listed_threads
    WHERE account_id = ${accountId} AND project_id = ${projectId}`);
}

// The lists of a menu, the latest activity first.

/** What has no place of its own. */
export function recentIds({ database: { sql } }: Service, accountId: string, limit: number) {
  return idsOf(sql.all`SELECT id FROM listed_threads
    WHERE account_id = ${accountId} AND archived = 0 AND NOT pinned AND section_id IS NULL
    ORDER BY last_activity_at DESC, id LIMIT ${limit}`);
}

export function pinnedIds({ database: { sql } }: Service, accountId: string) {
  return idsOf(sql.all`SELECT id FROM listed_threads
    WHERE account_id = ${accountId} AND NOT archived AND pinned ORDER BY last_activity_at DESC, id`);
}

export function idsOfSection({ database: { sql } }: Service, accountId: string, sectionId: string) {
  return idsOf(sql.all`SELECT id FROM listed_threads
    WHERE section_id = ${sectionId} AND account_id = ${accountId} AND NOT archived AND NOT pinned
    ORDER BY last_activity_at DESC, id`);
}

/** The one that has asked last comes first. */
export function waitingIds({ database: { sql } }: Service, accountId: string, limit: number) {
  return idsOf(sql.all`SELECT id FROM listed_threads
    WHERE account_id = ${accountId} AND awaiting_since IS NOT NULL AND NOT archived
    ORDER BY awaiting_since DESC LIMIT ${limit}`);
}

/** All that are not archived, from after one of them on. */
export function latestIds(
  { database: { sql } }: Service,
  accountId: string,
  limit: number,
  after: { at: number; id: string },
) {
  return idsOf(sql.all`SELECT id FROM listed_threads
    WHERE account_id = ${accountId} AND archived = 0 AND last_activity_at <= ${after.at}
      AND (last_activity_at < ${after.at} OR id > ${after.id})
    ORDER BY last_activity_at DESC, id LIMIT ${limit}`);
}

function idsOf(rows: Record<string, unknown>[]): string[] {
  return rows.map(({ id }) => String(id));
}
