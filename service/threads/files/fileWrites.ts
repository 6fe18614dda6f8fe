import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { Migrations } from '../../common/database.ts';
import type { Service } from '../../common/service.ts';
import { isRepository } from './repository.ts';

/** What every write has made of a file, so that people can look back, and compare. */
export const fileWriteMigrations: Migrations = {
  area: 'fileWrites',
  steps: [
    `CREATE TABLE file_writes (
      position INTEGER PRIMARY KEY AUTOINCREMENT,
      id TEXT NOT NULL UNIQUE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      path TEXT NOT NULL,
      sha256 TEXT NOT NULL,
      size INTEGER NOT NULL,
      by_person INTEGER NOT NULL,
      label TEXT,
      began_at INTEGER NOT NULL,
      written_at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX writes_of_file ON file_writes (account_id, thread_id, path, position);
    INSERT INTO file_writes (id, account_id, thread_id, path, sha256, size, by_person, began_at, written_at)
      SELECT lower(hex(randomblob(16))), account_id, thread_id, path, sha256, size, 0, written_at, written_at
      FROM thread_files ORDER BY written_at;`,
    // The run whose agent wrote it.
    'ALTER TABLE file_writes ADD COLUMN run_id TEXT;',
  ],
};

/** Who writes, and with what: an agent, unless it is said. */
export interface Writer {
  isPerson: boolean;
  /** Such as "viewer_edit". */
  label?: string;
  /** Of the agent. */
  runId?: string;
}

const writeSchema = v.object({
  id: v.string(),
  sha256: v.string(),
  size: v.number(),
  byPerson: v.pipe(
    v.number(),
    v.transform((flag) => flag === 1),
  ),
  label: v.nullable(v.string()),
  /** A person who goes on writing changes one entry. Instants are epoch milliseconds. */
  beganAt: v.number(),
  writtenAt: v.number(),
});
export type FileWrite = v.InferOutput<typeof writeSchema>;

interface Place {
  accountId: string;
  threadId: string;
  path: string;
}

/** Whoever writes on within this time has written once. */
const ONE_SITTING = 10 * 60 * 1000;

export function keepWrite(
  service: Service,
  place: Place,
  { sha256, size, writtenAt }: Pick<FileWrite, 'sha256' | 'size' | 'writtenAt'>,
  { isPerson, label, runId }: Writer,
): void {
  const { sql } = service.database;
  const last = listWrites(service, place, 1)[0];
  if (last?.sha256 === sha256) return;
  const isOneSitting = isPerson && last?.byPerson && writtenAt - last.beganAt < ONE_SITTING;
  // A repository has its earlier states within.
  if (last && (isOneSitting || isRepository(place.path))) {
    sql.run`UPDATE file_writes
      SET sha256 = ${sha256}, size = ${size}, label = ${label ?? null}, written_at = ${writtenAt}
      WHERE id = ${last.id}`;
    return;
  }
  const { accountId, threadId, path } = place;
  sql.run`INSERT INTO file_writes
    (id, account_id, thread_id, path, sha256, size, by_person, label, began_at, written_at, run_id)
    VALUES (${randomUUID()}, ${accountId}, ${threadId}, ${path}, ${sha256}, ${size},
      ${Number(isPerson)}, ${label ?? null}, ${writtenAt}, ${writtenAt}, ${runId ?? null})`;
}

/** Where a run works. */
interface WritingRun extends Omit<Place, 'path'> {
  id: string;
}

const beforeSchema = v.object({
  ...v.pick(writeSchema, ['sha256', 'size']).entries,
  /** Not agents alone have written it. */
  isPersons: writeSchema.entries.byPerson,
});

/** What a file was before a run wrote it; undefined for one that the run alone has made. */
export function writeBefore(
  { database: { sql } }: Service,
  { accountId, threadId, id }: WritingRun,
  path: string,
): v.InferOutput<typeof beforeSchema> | undefined {
  const row = sql.get`SELECT sha256, size, EXISTS (SELECT 1 FROM file_writes
      WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${path}
        AND run_id IS NULL) AS isPersons
    FROM file_writes
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${path}
      AND run_id IS NOT ${id}
    ORDER BY position DESC LIMIT 1`;
  return row && v.parse(beforeSchema, row);
}

/** The newest first. */
export function listWrites(
  { database: { sql } }: Service,
  { accountId, threadId, path }: Place,
  limit: number,
): FileWrite[] {
  const rows = sql.all`SELECT id, sha256, size, by_person AS byPerson, label, began_at AS beganAt,
      written_at AS writtenAt
    FROM file_writes WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${path}
    ORDER BY position DESC LIMIT ${limit}`;
  return v.parse(v.array(writeSchema), rows);
}

export function findWrite(
  { database: { sql } }: Service,
  accountId: string,
  id: string,
): Pick<FileWrite, 'sha256' | 'size'> | undefined {
  const row = sql.get`SELECT sha256, size FROM file_writes
    WHERE account_id = ${accountId} AND id = ${id}`;
  return row && v.parse(v.pick(writeSchema, ['sha256', 'size']), row);
}

export function moveWrites(
  { database: { sql } }: Service,
  { accountId, threadId, path }: Place,
  to: string,
): void {
  sql.run`UPDATE file_writes SET path = ${to}
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND path = ${path}`;
}

/** Of one file, or of a whole workspace. Answers the digests of what was written. */
export function removeWrites(
  { database: { sql } }: Service,
  { accountId, threadId }: Omit<Place, 'path'>,
  path: string | null = null,
): string[] {
  const rows = sql.all`DELETE FROM file_writes
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND (${path} IS NULL OR path = ${path})
    RETURNING sha256`;
  return rows.map((row) => String(row['sha256']));
}

/** The digests of everything that was ever written. */
export function writtenContents({ database: { sql } }: Service): string[] {
  return sql.all`SELECT DISTINCT sha256 FROM file_writes`.map((row) => String(row['sha256']));
}
