import { posix } from 'node:path';
import * as v from 'valibot';
import { hasContent, releaseContents } from '../common/contents.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import { findFile, removeFile, returnFile, type Workspace } from './threadFiles.ts';
import { removeWrites } from './files/fileWrites.ts';

/** What agents have deleted. Its earlier states wait under the id of the deletion. */
export const deletedFileMigrations: Migrations = {
  area: 'deletedFiles',
  steps: [
    `CREATE TABLE deleted_files (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      path TEXT NOT NULL,
      sha256 TEXT NOT NULL,
      size INTEGER NOT NULL,
      deleted_at INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX deleted_files_by_date ON deleted_files (deleted_at);`,
  ],
};

const KEPT_MS = 30 * 24 * 60 * 60_000;

const deletedRow = v.object({ path: v.string(), sha256: v.string(), size: v.number() });

/** Until when a file can be brought back that is deleted now. */
export const keptUntil = ({ clock }: Service): number => clock.now() + KEPT_MS;

/** Takes a file away, so that the person can bring it back for a while. */
export function deleteFile(service: Service, workspace: Workspace, path: string, id: string): void {
  const { database, clock } = service;
  const { accountId, threadId } = workspace;
  database.transaction(() => {
    const file = findFile(service, workspace, path);
    if (!file) return;
    database.sql.run`INSERT OR REPLACE INTO deleted_files
      (id, account_id, thread_id, path, sha256, size, deleted_at)
      VALUES (${id}, ${accountId}, ${threadId}, ${path}, ${file.sha256}, ${file.size}, ${clock.now()})`;
    removeFile(service, workspace, path, id);
  });
}

/**
 * Brings back what a call has deleted: the file under its id, and those under "<id>#1" and so on. Answers where the first
 * one stands again; undefined when its time has passed.
 */
export function bringBack(service: Service, workspace: Workspace, id: string): string | undefined {
  const { database } = service;
  const { accountId, threadId } = workspace;
  return database.transaction(() => {
    const further = database.sql.all`SELECT id FROM deleted_files
      WHERE account_id = ${accountId} AND thread_id = ${threadId}
        AND id > ${`${id}#`} AND id < ${`${id}$`}`;
    const all = [id, ...further.map((row) => String(row['id']))];
    return all.map((one) => bringOneBack(service, workspace, one)).find(Boolean);
  });
}

function bringOneBack(service: Service, workspace: Workspace, id: string): string | undefined {
  const { database, clock } = service;
  const { accountId, threadId } = workspace;
  const row = database.sql.get`SELECT path, sha256, size FROM deleted_files
    WHERE id = ${id} AND account_id = ${accountId} AND thread_id = ${threadId}
      AND deleted_at > ${clock.now() - KEPT_MS}`;
  const file = row && v.parse(deletedRow, row);
  if (!file || !hasContent(service, file.sha256)) return undefined;
  const path = freePath(service, workspace, file.path);
  returnFile(service, workspace, id, { ...file, path });
  database.sql.run`DELETE FROM deleted_files WHERE id = ${id}`;
  return path;
}

/** Something else may have taken its place: "thesis.md" becomes "thesis-2.md". */
function freePath(service: Service, workspace: Workspace, path: string): string {
  const { dir, name, ext } = posix.parse(path);
  let free = path;
  for (let n = 2; findFile(service, workspace, free); n += 1) {
    free = posix.join(dir, `${name}-${n}${ext}`);
  }
  return free;
}

/** All of a conversation. */
export function forgetDeletedIn(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
): void {
  sql.run`DELETE FROM deleted_files WHERE account_id = ${accountId} AND thread_id = ${threadId}`;
}

const pastRows = v.array(v.object({ id: v.string(), accountId: v.string(), threadId: v.string() }));

/** Lets go for good of what nobody has brought back in time: now, and then every hour. */
export function keepDeletedForgotten(service: Service): () => void {
  // The start itself removes contents that nothing names any more.
  forgetPast(service);
  const again = setInterval(() => {
    const contents = forgetPast(service);
    if (contents.length > 0) releaseContents(service, contents);
  }, HOUR_MS).unref();
  return () => clearInterval(again);
}

const HOUR_MS = 60 * 60_000;

function forgetPast(service: Service): string[] {
  const { database, clock } = service;
  return database.transaction(() => {
    const rows = database.sql
      .all`DELETE FROM deleted_files WHERE deleted_at <= ${clock.now() - KEPT_MS}
      RETURNING id, account_id AS accountId, thread_id AS threadId`;
    return v
      .parse(pastRows, rows)
      .flatMap(({ id, ...workspace }) => removeWrites(service, workspace, id));
  });
}
