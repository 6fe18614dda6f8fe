import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { messageAttachmentSchema } from '#lib/bridge/channels/messageAttachment.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { iso } from '../common/clock.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import { threads } from './threads.ts';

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
  /** Epoch milliseconds; now unless given. */
  at?: number;
}

/** Adds a message to a thread that exists; its thread and its live event follow along. */
export function addMessage(
  service: Service,
  accountId: string,
  threadId: string,
  { messageId = randomUUID(), role, content, at = service.clock.now(), ...more }: NewMessage,
): ThreadMessage {
  const { sql, transaction } = service.database;
  transaction(() => {
    sql.run`INSERT INTO messages (id, account_id, thread_id, role, content, created_at, more)
      VALUES (${messageId}, ${accountId}, ${threadId}, ${role}, ${content}, ${at},
        ${JSON.stringify(more)})`;
    threads.change(service, accountId, threadId, (thread) => ({
      ...thread,
      lastActivityAt: at,
      messageCount: thread.messageCount + 1,
    }));
    service.events.note(accountId, 'thread.message', { threadId, messageId });
  });
  return { messageId, role, content, createdAt: iso(at), ...more };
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
