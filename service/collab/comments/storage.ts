import * as v from 'valibot';
import { anchorSchema } from '#lib/bridge/wire/anchors.ts';
import type { Migrations } from '../../common/database.ts';
import type { Service } from '../../common/service.ts';

/** A deleted comment keeps its row without its words: what is sent again must not bring it back. */
export const commentMigrations: Migrations = {
  area: 'comments',
  steps: [
    `CREATE TABLE comments (
      id TEXT PRIMARY KEY,
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      parent_id TEXT,
      client_id TEXT,
      import_key TEXT,
      data TEXT NOT NULL,
      deleted INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      changed INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX comments_of_artifact ON comments (artifact_id, created_at, id);
    CREATE INDEX comments_as_changed ON comments (artifact_id, changed);
    CREATE UNIQUE INDEX comments_of_clients ON comments (artifact_id, client_id);
    CREATE UNIQUE INDEX comments_of_files ON comments (artifact_id, import_key);`,
    // Comments of the same millisecond stand as they were written, which only the row's number tells.
    `DROP INDEX comments_of_artifact;
    CREATE INDEX comments_of_artifact ON comments (artifact_id, created_at);`,
  ],
};

const mentionSchema = v.variant('kind', [
  v.object({ kind: v.literal('person'), id: v.string() }),
  v.object({ kind: v.literal('agent') }),
]);

/** What is stored of a comment beside its place in the list. */
const dataSchema = v.object({
  /** An account; null for what an agent or a file says. */
  authorId: v.nullable(v.string()),
  /** The account whose agent says it. */
  agentOf: v.optional(v.string()),
  fileAuthor: v.nullable(v.string()),
  body: v.string(),
  mentions: v.array(mentionSchema),
  anchor: v.nullable(anchorSchema),
  resolvedBy: v.nullable(v.string()),
  /** Epoch milliseconds, as the next. */
  resolvedAt: v.nullable(v.number()),
  updatedAt: v.nullable(v.number()),
});
export type CommentData = v.InferOutput<typeof dataSchema>;

const rowSchema = v.object({
  id: v.string(),
  parentId: v.nullable(v.string()),
  clientId: v.nullable(v.string()),
  data: v.pipe(v.string(), v.parseJson(), dataSchema),
  deleted: v.number(),
  createdAt: v.number(),
  /** Rises with every change to any comment of the artefact. */
  changed: v.number(),
});
export type StoredComment = v.InferOutput<typeof rowSchema>;

const rowOrNone = (row: unknown) => (row === undefined ? undefined : v.parse(rowSchema, row));

/** As they were written, from after one of them on. */
export function listComments(
  { database: { sql } }: Service,
  artifactId: string,
  { limit, after }: { limit: number; after?: StoredComment | undefined },
): StoredComment[] {
  const { createdAt, id } = after ?? { createdAt: Number.MIN_SAFE_INTEGER, id: '' };
  const rows = sql.all`SELECT id, parent_id AS parentId, client_id AS clientId, data, deleted,
      created_at AS createdAt, changed FROM comments
    WHERE artifact_id = ${artifactId} AND deleted = 0 AND (created_at, rowid)
      > (${createdAt}, coalesce((SELECT rowid FROM comments WHERE id = ${id}), 0))
    ORDER BY created_at, rowid LIMIT ${limit}`;
  return v.parse(v.array(rowSchema), rows);
}

export function countComments({ database: { sql } }: Service, artifactId: string) {
  const row = sql.get`SELECT count(*) FILTER (WHERE deleted = 0) AS total,
      coalesce(max(changed), 0) AS changed
    FROM comments WHERE artifact_id = ${artifactId}`;
  return v.parse(v.object({ total: v.number(), changed: v.number() }), row);
}

/** Also a deleted one. */
export function findComment(
  { database: { sql } }: Service,
  artifactId: string,
  id: string,
): StoredComment | undefined {
  return rowOrNone(sql.get`SELECT id, parent_id AS parentId, client_id AS clientId, data, deleted,
      created_at AS createdAt, changed FROM comments
    WHERE artifact_id = ${artifactId} AND id = ${id}`);
}

/** What a page has sent before, also when it was deleted since. */
export function findSent(
  { database: { sql } }: Service,
  artifactId: string,
  clientId: string,
): StoredComment | undefined {
  return rowOrNone(sql.get`SELECT id, parent_id AS parentId, client_id AS clientId, data, deleted,
      created_at AS createdAt, changed FROM comments
    WHERE artifact_id = ${artifactId} AND client_id = ${clientId}`);
}

export function isImported(
  { database: { sql } }: Service,
  artifactId: string,
  key: string,
): boolean {
  const row = sql.get`SELECT id FROM comments
    WHERE artifact_id = ${artifactId} AND import_key = ${key}`;
  return row !== undefined;
}

interface NewComment extends Pick<StoredComment, 'id' | 'parentId' | 'data' | 'createdAt'> {
  clientId?: string | null;
  /** Names it within the file that it was found in. */
  importKey?: string | null;
}

export function insertComment(
  service: Service,
  artifactId: string,
  { id, parentId, clientId = null, importKey = null, data, createdAt }: NewComment,
): StoredComment {
  const changed = nextChange(service, artifactId);
  service.database.sql.run`INSERT INTO comments
      (id, artifact_id, parent_id, client_id, import_key, data, created_at, changed)
    VALUES (${id}, ${artifactId}, ${parentId}, ${clientId}, ${importKey},
      ${JSON.stringify(data)}, ${createdAt}, ${changed})`;
  return { id, parentId, clientId, data, deleted: 0, createdAt, changed };
}

export function changeComment(
  service: Service,
  artifactId: string,
  comment: StoredComment,
  changes: Partial<CommentData>,
): StoredComment {
  const data = { ...comment.data, ...changes };
  const changed = nextChange(service, artifactId);
  service.database.sql.run`UPDATE comments SET data = ${JSON.stringify(data)}, changed = ${changed}
    WHERE artifact_id = ${artifactId} AND id = ${comment.id}`;
  return { ...comment, data, changed };
}

/** With its replies. */
export function removeComment(
  service: Service,
  artifactId: string,
  { id, data }: StoredComment,
): void {
  const empty = JSON.stringify({ ...data, body: '', mentions: [], anchor: null });
  const changed = nextChange(service, artifactId);
  service.database.sql.run`UPDATE comments SET deleted = 1, data = ${empty}, changed = ${changed}
    WHERE artifact_id = ${artifactId} AND (id = ${id} OR parent_id = ${id})`;
}

function nextChange(service: Service, artifactId: string): number {
  return countComments(service, artifactId).changed + 1;
}
