import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { messageAttachmentSchema } from '#lib/bridge/channels/messageAttachment.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { iso } from '../common/clock.ts';
import type { Migrations } from '../common/database.ts';
import { matchOf, searchText } from '../common/searchText.ts';
import type { Service } from '../common/service.ts';
import { clockOfThread } from './threadClock.ts';
import { threads } from './threads.ts';
import { sendFiles, takeBackFiles } from './unsentFiles.ts';

export const messageMigrations: Migrations = {
  area: 'messages',
  steps: [
    // What does not need a column of its own stands in "more", as JSON.
    `CREATE TABLE messages (
      position INTEGER PRIMARY KEY AUTOINCREMENT,
      id TEXT NOT NULL UNIQUE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      role TEXT NOT NULL,
      content TEXT NOT NULL,
      created_at INTEGER NOT NULL,
      more TEXT NOT NULL
    ) STRICT;
    CREATE INDEX messages_of_thread ON messages (thread_id, position);`,
    `CREATE INDEX unread_says ON messages (thread_id)
      WHERE more ->> '$.said.runId' IS NOT NULL AND more ->> '$.said.readAt' IS NULL;`,
    // What was said, word by word, to find a conversation by it.
    `CREATE VIRTUAL TABLE message_words USING fts5(words, content = '', contentless_delete = 1);
    INSERT INTO message_words (rowid, words)
      SELECT position, content FROM messages WHERE role <> 'system';`,
  ],
};

const moreSchema = v.object({
  runId: v.optional(v.nullable(v.string())),
  metadata: v.optional(v.record(v.string(), v.unknown())),
  attachments: v.optional(v.array(messageAttachmentSchema)),
  said: v.optional(v.object({ runId: v.string(), readAt: v.nullable(v.string()) })),
});
type More = v.InferOutput<typeof moreSchema>;
const moreColumn = v.pipe(v.string(), v.parseJson(), moreSchema);

export interface NewMessage extends More {
  /** Made when it is missing. */
  messageId?: string;
  role: ThreadMessage['role'];
  content: string;
  /** Epoch milliseconds of what was said, and read, in the past; now unless given. */
  at?: number;
}

/**
 * Adds a message to a thread that exists; its thread and its live event follow along, and its files
 * stand in the workspace from then on.
 */
export function addMessage(
  service: Service,
  accountId: string,
  threadId: string,
  { messageId = randomUUID(), role, content, at: past, attachments = [], ...rest }: NewMessage,
): ThreadMessage {
  const at = past ?? clockOfThread(service, accountId, threadId).now();
  const { sql, transaction } = service.database;
  // The service's own notes are no news, and nobody looks for them.
  const writer = role === 'system' ? undefined : role === 'user' ? 'person' : 'agent';
  return transaction(() => {
    const sent = sendFiles(service, { accountId, threadId }, attachments);
    const more = { ...rest, ...(sent.length > 0 && { attachments: sent }) };
    const { lastInsertRowid: position } = sql.run`INSERT INTO messages
      (id, account_id, thread_id, role, content, created_at, more)
      VALUES (${messageId}, ${accountId}, ${threadId}, ${role}, ${content}, ${at},
        ${JSON.stringify(more)})`;
    if (writer) {
      sql.run`INSERT INTO message_words (rowid, words)
        VALUES (${position}, ${searchText(content)})`;
    }
    threads.change(service, accountId, threadId, (thread) => ({
      ...thread,
      lastActivityAt: at,
      messageCount: thread.messageCount + 1,
      ...(writer && { lastWriter: writer, unread: writer === 'agent' && past === undefined }),
    }));
    service.events.note(accountId, 'thread.message', { threadId, messageId });
    return { messageId, role, content, createdAt: iso(at), ...more };
  });
}

/** Changes what stands beside a message's words: whether it was read, its metadata. */
export function changeMessage(
  service: Service,
  accountId: string,
  threadId: string,
  messageId: string,
  change: More,
): void {
  const { sql, transaction } = service.database;
  transaction(() => {
    const row = sql.get`SELECT more FROM messages
      WHERE id = ${messageId} AND account_id = ${accountId} AND thread_id = ${threadId}`;
    if (!row) return;
    const more = { ...v.parse(moreColumn, row['more']), ...change };
    sql.run`UPDATE messages SET more = ${JSON.stringify(more)} WHERE id = ${messageId}`;
    service.events.note(accountId, 'thread.message', { threadId, messageId });
  });
}

/** Takes back a message as if it had never been written. */
export function removeMessage(
  service: Service,
  accountId: string,
  threadId: string,
  messageId: string,
): void {
  const { sql, transaction } = service.database;
  transaction(() => {
    const row = sql.get`DELETE FROM messages
      WHERE id = ${messageId} AND account_id = ${accountId} AND thread_id = ${threadId}
      RETURNING position, more`;
    if (!row) return;
    sql.run`DELETE FROM message_words WHERE rowid = ${Number(row['position'])}`;
    const { attachments = [] } = v.parse(moreColumn, row['more']);
    const alone = attachments.filter(({ relPath = '' }) => !isAttached(service, threadId, relPath));
    takeBackFiles(service, { accountId, threadId }, alone);
    threads.change(service, accountId, threadId, (thread) => ({
      ...thread,
      messageCount: thread.messageCount - 1,
    }));
    service.events.note(accountId, 'thread.message', { threadId, messageId });
  });
}

function isAttached({ database: { sql } }: Service, threadId: string, path: string): boolean {
  const row = sql.get`SELECT 1 FROM messages, json_each(more, '$.attachments') AS file
    WHERE thread_id = ${threadId} AND file.value ->> '$.relPath' = ${path} LIMIT 1`;
  return row !== undefined;
}

/** The digests of all files that messages name. */
export function sentContents({ database: { sql } }: Service): string[] {
  const rows = sql.all`SELECT DISTINCT file.value ->> '$.sha256' AS sha256
    FROM messages, json_each(more, '$.attachments') AS file
    WHERE file.value ->> '$.sha256' IS NOT NULL`;
  return rows.map((row) => String(row['sha256']));
}

/** For a thread that goes; nobody is told of its messages one by one. */
export function removeMessages(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): void {
  sql.run`DELETE FROM message_words WHERE rowid IN (
    SELECT position FROM messages WHERE thread_id = ${threadId} AND account_id = ${accountId})`;
  sql.run`DELETE FROM messages WHERE thread_id = ${threadId} AND account_id = ${accountId}`;
}

const messageRow = v.pipe(
  v.object({
    position: v.number(),
    id: v.string(),
    role: v.picklist(['user', 'assistant', 'system']),
    content: v.string(),
    createdAt: v.number(),
    more: moreColumn,
  }),
  v.transform(({ position, id, createdAt, more, ...row }) => ({
    position,
    message: { messageId: id, ...row, createdAt: iso(createdAt), ...more },
  })),
);

/** One page of a thread's messages, the newest first; `next` leads to older ones. */
export function readMessages(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
  limit: number,
  before: number = Number.MAX_SAFE_INTEGER,
): { messages: ThreadMessage[]; next: string | undefined } {
  const rows = v.parse(
    v.array(messageRow),
    sql.all`SELECT position, id, role, content, created_at AS createdAt, more FROM messages
      WHERE account_id = ${accountId} AND thread_id = ${threadId} AND position < ${before}
      ORDER BY position DESC LIMIT ${limit + 1}`,
  );
  const page = rows.slice(0, limit);
  return {
    messages: page.map(({ message }) => message),
    next: rows.length > limit ? String(page.at(-1)?.position) : undefined,
  };
}

export function findMessage(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
  messageId: string,
): ThreadMessage | undefined {
  const row = sql.get`SELECT position, id, role, content, created_at AS createdAt, more FROM messages
    WHERE id = ${messageId} AND account_id = ${accountId} AND thread_id = ${threadId}`;
  return row && v.parse(messageRow, row).message;
}

/** The message with which a thread began. */
export function firstMessage(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): ThreadMessage | undefined {
  const row = sql.get`SELECT position, id, role, content, created_at AS createdAt, more FROM messages
    WHERE account_id = ${accountId} AND thread_id = ${threadId} ORDER BY position LIMIT 1`;
  return row && v.parse(messageRow, row).message;
}

/**
 * What was said last in a thread, by the person or an agent; in a search, the last words that answer
 * it, when some do.
 */
export function lastWords(
  service: Service,
  accountId: string,
  threadId: string,
  search = '',
): string | undefined {
  const match = matchOf(search);
  const row = service.database.sql.get`SELECT content FROM messages
    WHERE thread_id = ${threadId} AND account_id = ${accountId} AND role <> 'system'
      AND (${search} = '' OR EXISTS (
        SELECT 1 FROM message_words WHERE rowid = position AND message_words MATCH ${match}))
    ORDER BY position DESC LIMIT 1`;
  if (row) return String(row['content']);
  return search === '' ? undefined : lastWords(service, accountId, threadId);
}

/** How much was said in a thread. */
export function countLetters(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): number {
  const row = sql.get`SELECT sum(length(content)) AS letters FROM messages
    WHERE thread_id = ${threadId} AND account_id = ${accountId}`;
  return Number(row?.['letters'] ?? 0);
}

/** All that the person has said to the agent of a run. */
export function saidInRun(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
  runId: string,
): string {
  const rows = sql.all`SELECT content FROM messages
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND role = 'user'
      AND more ->> '$.runId' = ${runId} ORDER BY position`;
  return rows.map(({ content }) => String(content)).join('\n\n');
}

/** What was said into the thread's runs and not read yet, the oldest first. */
export function unreadSays(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): ThreadMessage[] {
  const rows = sql.all`SELECT position, id, role, content, created_at AS createdAt, more FROM messages
    WHERE account_id = ${accountId} AND thread_id = ${threadId}
      AND more ->> '$.said.runId' IS NOT NULL AND more ->> '$.said.readAt' IS NULL
    ORDER BY position`;
  return v.parse(v.array(messageRow), rows).map(({ message }) => message);
}
