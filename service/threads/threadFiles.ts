import * as v from 'valibot';
import { isSafeRelativePath } from '#lib/bridge/wire/assetPaths.ts';
import { decodeText } from '#lib/core/files/decodeText.ts';
import { keepContent, readContent } from '../common/contents.ts';
import type { FileChange } from '../area/followed.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import {
  keepWrite,
  moveWrites,
  removeWrites,
  writtenContents,
  type Writer,
} from './files/fileWrites.ts';

export { isRepository } from './files/repository.ts';

export const fileMigrations: Migrations = {
  area: 'files',
  steps: [
    `CREATE TABLE thread_files (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      path TEXT NOT NULL,
      sha256 TEXT NOT NULL,
      size INTEGER NOT NULL,
      written_at INTEGER NOT NULL,
      PRIMARY KEY (account_id, thread_id, path)
    ) STRICT, WITHOUT ROWID;`,
  ],
};

/** Whose files; a run is such a place. Pages choose the ids of threads, so the account decides too. */
export interface Workspace {
  accountId: string;
  threadId: string;
}

export const fileRow = v.object({
  /** Within the workspace. */
  path: v.string(),
  sha256: v.string(),
  size: v.number(),
  /** Epoch milliseconds. */
  writtenAt: v.number(),
});
export type StoredFile = v.InferOutput<typeof fileRow>;

const LONGEST_PATH = 1024;

/** Whether a file may have this path. */
export function isFilePath(path: unknown): path is string {
  return isSafeRelativePath(path) && path.length <= LONGEST_PATH;
}

/** By path; all of them, or a page that begins after a path. */
export function listFiles(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
  { after = '', limit = ALL, repositories = false }: Listing = {},
): StoredFile[] {
  const rows = sql.all`SELECT path, sha256, size, written_at AS writtenAt FROM thread_files
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path > ${after}
      AND (${Number(repositories)} OR '/' || path NOT LIKE '%/.git')
    ORDER BY path LIMIT ${limit}`;
  return v.parse(v.array(fileRow), rows);
}

interface Listing {
  after?: string | undefined;
  limit?: number;
  /** With what Git repositories know of themselves. */
  repositories?: boolean;
}

const ALL = -1;

export function countFiles(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
): number {
  const row = sql.get`SELECT count(*) AS total FROM thread_files
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND '/' || path NOT LIKE '%/.git'`;
  return Number(row?.['total']);
}

export function findFile(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
  path: string,
): StoredFile | undefined {
  const row = sql.get`SELECT path, sha256, size, written_at AS writtenAt FROM thread_files
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${path}`;
  return row && v.parse(fileRow, row);
}

/**
 * The text of a file, whatever encoding it has. Where programs need a mark to read accents, it stands
 * at the beginning: a text that is changed and stored then stays readable for them.
 */
export function readText(service: Service, workspace: Workspace, path: string): string | undefined {
  const file = findFile(service, workspace, path);
  const bytes = file && readContent(service, file.sha256);
  const decoded = bytes && decodeText(bytes);
  return decoded ? `${decoded.marked ? '\uFEFF' : ''}${decoded.text}` : bytes?.toString();
}

/** Makes or replaces a file. The path must be one that `isFilePath` allows. */
export function writeFile(
  service: Service,
  workspace: Workspace,
  path: string,
  content: string | Uint8Array,
  writer?: Writer,
): StoredFile {
  if (!isFilePath(path)) throw new Error(`No file may be called "${path}"`);
  const bytes = typeof content === 'string' ? Buffer.from(content) : content;
  const sha256 = keepContent(service, bytes);
  return placeFile(service, workspace, path, { sha256, size: bytes.length }, writer);
}

/** The same for a content that the service has already. */
export function placeFile(
  service: Service,
  workspace: Workspace,
  path: string,
  { sha256, size }: Pick<StoredFile, 'sha256' | 'size'>,
  writer: Writer = { isPerson: false },
): StoredFile {
  if (!isFilePath(path)) throw new Error(`No file may be called "${path}"`);
  const { accountId, threadId } = workspace;
  const writtenAt = service.clock.now();
  service.database.transaction(() => {
    service.database.sql.run`INSERT OR REPLACE INTO thread_files
      (account_id, thread_id, path, sha256, size, written_at)
      VALUES (${accountId}, ${threadId}, ${path}, ${sha256}, ${size}, ${writtenAt})`;
    keepWrite(service, { accountId, threadId, path }, { sha256, size, writtenAt }, writer);
    tellFile(service, { accountId, threadId, path, file: { sha256, size }, writer });
  });
  return { path, sha256, size, writtenAt };
}

/** Neither the place where it goes may be taken, nor the file missing. */
export function moveFile(service: Service, workspace: Workspace, from: string, to: string): void {
  if (!isFilePath(to)) throw new Error(`No file may be called "${to}"`);
  const { accountId, threadId } = workspace;
  service.database.transaction(() => {
    service.database.sql.run`UPDATE thread_files SET path = ${to}
      WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${from}`;
    moveWrites(service, { accountId, threadId, path: from }, to);
    const file = findFile(service, workspace, to) ?? null;
    tellFile(service, { accountId, threadId, path: from, file: null, movedTo: to });
    tellFile(service, { accountId, threadId, path: to, file });
  });
}

/** For good, unless what it was is to wait under another name until `returnFile`. */
export function removeFile(
  service: Service,
  workspace: Workspace,
  path: string,
  waitsAs?: string,
): void {
  const { accountId, threadId } = workspace;
  service.database.transaction(() => {
    service.database.sql.run`DELETE FROM thread_files
      WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${path}`;
    if (waitsAs === undefined) removeWrites(service, workspace, path);
    else moveWrites(service, { accountId, threadId, path }, waitsAs);
    const gone = { accountId, threadId, path, file: null };
    tellFile(service, waitsAs === undefined ? gone : { ...gone, movedTo: waitsAs });
  });
}

/** Puts a file back with everything that it was. Nothing may stand there. */
export function returnFile(
  service: Service,
  workspace: Workspace,
  waitsAs: string,
  { path, ...content }: Pick<StoredFile, 'path' | 'sha256' | 'size'>,
): void {
  const { accountId, threadId } = workspace;
  service.database.transaction(() => {
    moveWrites(service, { accountId, threadId, path: waitsAs }, path);
    tellFile(service, { accountId, threadId, path: waitsAs, file: null, movedTo: path });
    placeFile(service, workspace, path, content);
  });
}

/** All of a workspace. */
export function removeFiles(service: Service, workspace: Workspace): void {
  const { accountId, threadId } = workspace;
  service.database.sql
    .run`DELETE FROM thread_files WHERE account_id = ${accountId} AND thread_id = ${threadId}`;
  removeWrites(service, workspace);
}

/** Pages that show the file follow it, and so does what was made of it. */
function tellFile(service: Service, change: FileChange): void {
  const { accountId, threadId, path, file } = change;
  service.events.note(accountId, 'thread.file', { threadId, path, digest: file?.sha256 ?? null });
  for (const { onFile } of service.handedIn) onFile?.(service, change);
}

/** The digests of everything that any file holds, or has held. */
export function heldContents(service: Service): Set<string> {
  const rows = service.database.sql.all`SELECT DISTINCT sha256 FROM thread_files`;
  return new Set([...rows.map((row) => String(row['sha256'])), ...writtenContents(service)]);
}
