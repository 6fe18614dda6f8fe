import * as v from 'valibot';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { shownPlace, uploadPlace, waitingFile } from '#lib/bridge/wire/uploadPlace.ts';
import { hasContent, keepContent } from '../common/contents.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import { uploadedSize } from '../uploads/uploads.ts';
import {
  fileRow,
  findFile,
  isFilePath,
  listFiles,
  placeFile,
  removeFile,
  writeFile,
  type StoredFile,
  type Workspace,
} from './threadFiles.ts';

/**
 * What people have put beside their words and not sent. They see it in the composer; lists and agents
 * do not, since it may be taken out again.
 */
export const unsentFileMigrations: Migrations = {
  area: 'unsentFiles',
  steps: [
    `CREATE TABLE unsent_files (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      path TEXT NOT NULL,
      sha256 TEXT NOT NULL,
      size INTEGER NOT NULL,
      added_at INTEGER NOT NULL,
      PRIMARY KEY (account_id, thread_id, path)
    ) STRICT, WITHOUT ROWID;`,
  ],
};

/** What a person draws on a picture lies beside it, and goes where the picture goes. */
const drawingOn = (path: string) => `${path}.json`;

/** Keeps a file beside the words to which it will belong. */
export function addUnsentFile(
  { database: { sql }, clock }: Service,
  { accountId, threadId }: Workspace,
  { path, sha256, size }: Omit<StoredFile, 'writtenAt'>,
): StoredFile {
  const writtenAt = clock.now();
  sql.run`INSERT OR REPLACE INTO unsent_files
    (account_id, thread_id, path, sha256, size, added_at)
    VALUES (${accountId}, ${threadId}, ${path}, ${sha256}, ${size}, ${writtenAt})`;
  return { path, sha256, size, writtenAt };
}

export function findUnsentFile(
  service: Service,
  { accountId, threadId }: Workspace,
  path: string,
): StoredFile | undefined {
  const row = service.database.sql
    .get`SELECT path, sha256, size, added_at AS writtenAt FROM unsent_files
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${path}`;
  const file = row && v.parse(fileRow, row);
  // What nobody has sent after all is removed some day.
  return file && hasContent(service, file.sha256) ? file : undefined;
}

/** What was just sent is still asked for where it waited. */
export function findSentFile(
  service: Service,
  workspace: Workspace,
  path: string,
): StoredFile | undefined {
  const { digest } = waitingFile(path) ?? {};
  if (digest === undefined) return undefined;
  return listFiles(service, workspace).find(({ sha256 }) => sha256.startsWith(digest));
}

/** Writes a text for a person: into the workspace, unless it is about a file that is not there yet. */
export function writeForPerson(
  service: Service,
  workspace: Workspace,
  path: string,
  content: string,
  label: string,
): StoredFile {
  const subject = path.replace(/\.json$/, '');
  const isUnsent =
    !findFile(service, workspace, subject) && findUnsentFile(service, workspace, subject);
  if (!isUnsent) return writeFile(service, workspace, path, content, { isPerson: true, label });
  const bytes = Buffer.from(content);
  const file = { path, sha256: keepContent(service, bytes), size: bytes.length };
  return addUnsentFile(service, workspace, file);
}

/** The digests of what was written about unsent files; the files themselves are uploads. */
export function unsentContents({ database: { sql } }: Service): string[] {
  const rows = sql.all`SELECT DISTINCT sha256 FROM unsent_files
    WHERE sha256 NOT IN (SELECT sha256 FROM uploads)`;
  return rows.map((row) => String(row['sha256']));
}

/**
 * Gives the files of a message their places in the workspace, where lists and agents see them from now
 * on. Answers the attachments with these places.
 */
export function sendFiles(
  service: Service,
  workspace: Workspace,
  attachments: readonly MessageAttachment[],
): MessageAttachment[] {
  return attachments.map((attachment) => {
    const { name, sha256 } = attachment;
    if (sha256 === undefined) return attachment;
    const { relPath = uploadPlace(sha256, name) } = attachment;
    // A file of the conversation itself needs no place, and a digest alone gets nobody a file.
    if (findFile(service, workspace, relPath)?.sha256 === sha256) return attachment;
    const size = uploadedSize(service, workspace.accountId, sha256);
    if (size === undefined || !isFilePath(relPath)) return attachment;
    const path = freePlace(service, workspace, shownPlace(relPath), sha256);
    placeFile(service, workspace, path, { sha256, size }, { isPerson: true });
    removeUnsentFile(service, workspace, relPath);
    const drawing = findUnsentFile(service, workspace, drawingOn(relPath));
    if (drawing) {
      placeFile(service, workspace, drawingOn(path), drawing, { isPerson: true });
    }
    removeUnsentFile(service, workspace, drawingOn(relPath));
    return { ...attachment, relPath: path };
  });
}

/** The files of a message that was taken back, and that no other message carries, are unsent again. */
export function takeBackFiles(
  service: Service,
  workspace: Workspace,
  attachments: readonly MessageAttachment[],
): void {
  for (const { relPath = '', sha256 } of attachments) {
    const file = findFile(service, workspace, relPath);
    // What was a file of the conversation before it was attached stays there.
    const isUpload = file && uploadedSize(service, workspace.accountId, file.sha256) !== undefined;
    if (!isUpload || file.sha256 !== sha256) continue;
    for (const back of [file, findFile(service, workspace, drawingOn(relPath))]) {
      if (!back) continue;
      removeFile(service, workspace, back.path);
      addUnsentFile(service, workspace, back);
    }
  }
}

/** All of a conversation. */
export function removeUnsentFiles(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
): void {
  sql.run`DELETE FROM unsent_files WHERE account_id = ${accountId} AND thread_id = ${threadId}`;
}

function removeUnsentFile(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
  path: string,
): void {
  sql.run`DELETE FROM unsent_files
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${path}`;
}

/** An agent may have changed the file since the person sent it first: its work stays. */
function freePlace(service: Service, workspace: Workspace, path: string, sha256: string): string {
  const [ending = ''] = /(?<=[^/])\.[^./]+$/.exec(path) ?? [];
  const name = path.slice(0, path.length - ending.length);
  let place = path;
  for (let copy = 2; ; copy += 1) {
    const there = findFile(service, workspace, place);
    if (!there || there.sha256 === sha256) return place;
    place = `${name}-${copy}${ending}`;
  }
}
