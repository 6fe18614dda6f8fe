import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import {
  ACTIVITY_KINDS,
  ITEM_EVENTS,
  type ActivityTier,
  type WireActivityItem,
} from '#lib/activity/records.ts';
import { threadHref } from '#lib/core/routes/threads.ts';
import type { FiledItem } from '../area/filedItem.ts';
import { iso } from '../common/clock.ts';
import { readCursor, writeCursor } from '../common/paging.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { nameOf } from '../settings/profile.ts';
import { tellInbox } from './counts.ts';

const answers = v.array(v.object({ by: v.string(), text: v.string(), at: v.number() }));

const itemRow = v.object({
  id: v.string(),
  ownerId: v.string(),
  kind: v.picklist(ACTIVITY_KINDS),
  title: v.string(),
  summary: v.nullable(v.string()),
  payload: v.pipe(v.string(), v.parseJson(), v.record(v.string(), v.unknown())),
  runId: v.nullable(v.string()),
  threadId: v.nullable(v.string()),
  scheduleId: v.nullable(v.string()),
  assigneeId: v.nullable(v.string()),
  assignedAt: v.nullable(v.number()),
  answers: v.pipe(v.string(), v.parseJson(), answers),
  archivedAt: v.nullable(v.number()),
  deletedAt: v.nullable(v.number()),
  createdAt: v.number(),
  lastAt: v.number(),
  lastEvent: v.picklist(ITEM_EVENTS),
  lastBy: v.nullable(v.string()),
  /** When the reader opened it. */
  openedAt: v.nullable(v.number()),
  /** Its place in the reader's list. */
  at: v.number(),
});
/** An item as one person finds it. */
export type PlacedItem = v.InferOutput<typeof itemRow>;

/** Leaves something in a person's inbox, and answers its id. */
export function fileItem(service: Service, accountId: string, item: FiledItem): string {
  const { kind, title, summary = null, payload = {}, source = {} } = item;
  const { runId = null, threadId = null, scheduleId = null } = source;
  const { database, clock } = service;
  const id = randomUUID();
  const at = clock.next();
  database.transaction(() => {
    database.sql.run`INSERT INTO activity_items VALUES (${id}, ${accountId}, ${kind}, ${title},
      ${summary}, ${JSON.stringify(payload)}, ${runId}, ${threadId}, ${scheduleId}, NULL, NULL, '[]',
      NULL, NULL, ${at}, ${at}, 'created', NULL)`;
    database.sql.run`INSERT INTO activity_places
      VALUES (${accountId}, ${id}, 'active', ${kind}, ${at}, 0, ${scheduleId}, NULL)`;
    tellInbox(service, accountId, scheduleId !== null);
  });
  return id;
}

/** Only whoever has it in their inbox finds it. */
export const findItem = (service: Service, accountId: string, id: string): PlacedItem | undefined =>
  readItems(service, accountId, [id])[0];

/**
 * Those of them that the person has in their inbox, the newest first. SQLite keeps the order of a cross join; by itself it would go
 * through the whole inbox.
 */
export function readItems(
  { database: { sql } }: Service,
  accountId: string,
  ids: readonly unknown[],
): PlacedItem[] {
  return v.parse(
    v.array(itemRow),
    sql.all`SELECT i.id, i.account_id AS ownerId, i.kind, title, summary, payload,
        run_id AS runId, thread_id AS threadId, i.schedule_id AS scheduleId,
        assignee_id AS assigneeId, assigned_at AS assignedAt, answers, archived_at AS archivedAt,
        deleted_at AS deletedAt, created_at AS createdAt, last_at AS lastAt, last_event AS lastEvent,
        last_by AS lastBy, opened_at AS openedAt, at
      FROM json_each(${JSON.stringify(ids)}) AS wanted
      CROSS JOIN activity_places AS p ON p.item_id = wanted.value AND p.account_id = ${accountId}
      CROSS JOIN activity_items AS i ON i.id = p.item_id
      ORDER BY at DESC`,
  );
}

const documents = v.fallback(v.array(v.object({ artifactId: v.string() })), () => []);

/** The artefacts that it brings, by id. */
export const documentsOf = ({ payload }: Pick<PlacedItem, 'payload'>): string[] =>
  v.parse(documents, payload['documents']).map(({ artifactId }) => artifactId);

/** The digests of the files that mails and drafts in any inbox carry. */
export const attachmentsOfItems = ({ database: { sql } }: Service): string[] =>
  sql.all`SELECT DISTINCT file.value ->> 'sha256' AS sha256
    FROM activity_items, json_each(payload, '$.attachments') AS file
    WHERE file.type = 'object'`.map((row) => String(row['sha256']));

export interface ListedItems {
  ok: true;
  rows: PlacedItem[];
  next: string | undefined;
}

interface Listed {
  limit: number;
  after?: string | undefined;
  tier?: ActivityTier;
  kinds?: readonly string[] | undefined;
  isAssigned?: boolean;
  isUnread?: boolean;
  /** What this task has left, wherever it lies but in the trash. */
  scheduleId?: string;
}

/** A page of somebody's inbox, the newest first. */
export function listItems(
  service: Service,
  accountId: string,
  { limit, after, tier, kinds, isAssigned = false, isUnread = false, scheduleId }: Listed,
): ListedItems | Refusal {
  const { sql } = service.database;
  const [from = Number.MAX_SAFE_INTEGER] = after === undefined ? [] : (readCursor(after) ?? ['']);
  if (typeof from !== 'number')
    return refuse(400, 'The cursor cannot be read.', { reason: 'invalid_cursor' });
  const ofKinds = kinds ? JSON.stringify(kinds) : null;
  const ids =
    scheduleId === undefined
      ? sql.all`SELECT item_id AS id FROM activity_places
          WHERE account_id = ${accountId} AND tier = ${tier ?? 'active'} AND at < ${from}
            AND (${ofKinds} IS NULL OR kind IN (SELECT value FROM json_each(${ofKinds})))
            AND is_assigned >= ${Number(isAssigned)}
            AND (${Number(isUnread)} = 0 OR opened_at IS NULL)
          ORDER BY at DESC LIMIT ${limit + 1}`
      : sql.all`SELECT id FROM activity_items
          WHERE schedule_id = ${scheduleId} AND account_id = ${accountId} AND created_at < ${from}
            AND deleted_at IS NULL
          ORDER BY created_at DESC LIMIT ${limit + 1}`;
  const rows = readItems(
    service,
    accountId,
    ids.slice(0, limit).map(({ id }) => id),
  );
  const last = ids.length > limit ? rows.at(-1) : undefined;
  return { ok: true, rows, next: last && writeCursor([last.at]) };
}

/** What the runs of a task have left for whoever has it, the newest first. */
export const resultsOf = (
  service: Service,
  accountId: string,
  scheduleId: string,
  page: { limit: number; after?: string | undefined },
): ListedItems | Refusal => listItems(service, accountId, { ...page, scheduleId });

/** As the reader gets it: the conversation and the task behind it are open to nobody but its owner. */
export function wireItem(service: Service, readerId: string, item: PlacedItem): WireActivityItem {
  const isOwner = item.ownerId === readerId;
  const { threadId, runId, scheduleId, answers } = item;
  const person = (id: string) => {
    const known = nameOf(service, id);
    return { id, name: known?.name ?? '', self: id === readerId, former: known === null };
  };
  return {
    id: item.id,
    kind: item.kind,
    title: item.title,
    summary: item.summary,
    payload: {
      ...item.payload,
      ...(isOwner && threadId !== null && { threadHref: threadHref(threadId) }),
    },
    sourceRunId: isOwner ? runId : null,
    sourceThreadId: isOwner ? threadId : null,
    sourceScheduleId: isOwner ? scheduleId : null,
    openedAt: iso(item.openedAt),
    archivedAt: iso(item.archivedAt),
    deletedAt: iso(item.deletedAt),
    createdAt: iso(item.createdAt),
    lastActivityAt: iso(item.lastAt),
    lastEvent: item.lastEvent,
    lastEventBy: item.lastBy === null ? null : person(item.lastBy),
    owner: person(item.ownerId),
    assignee: item.assigneeId === null ? null : person(item.assigneeId),
    assignedAt: iso(item.assignedAt),
    answers: answers.map(({ by, text, at }) => ({ by: person(by), text, at: iso(at) })),
  };
}
