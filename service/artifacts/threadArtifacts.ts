import * as v from 'valibot';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import type { Workspace } from '../threads/threadFiles.ts';
import { findArtifact, type Artifact } from './artifacts.ts';

/** Artefacts that a conversation has without having made them. */
export const broughtMigrations: Migrations = {
  area: 'broughtArtifacts',
  steps: [
    `CREATE TABLE brought_artifacts (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      at INTEGER NOT NULL,
      PRIMARY KEY (account_id, thread_id, artifact_id)
    ) STRICT, WITHOUT ROWID;`,
    'CREATE INDEX brought_of_artifact ON brought_artifacts (artifact_id);',
  ],
};

const idRows = v.array(v.object({ id: v.string() }));

/** Those that were made in a conversation, the newest first. */
export function artifactsMadeIn(
  service: Service,
  { accountId, threadId }: Workspace,
  { limit = -1, start = 0 }: { limit?: number; start?: number } = {},
): Artifact[] {
  const rows = service.database.sql.all`SELECT id FROM artifacts
    WHERE origin_thread_id = ${threadId} AND account_id = ${accountId} AND deleted_at IS NULL
    ORDER BY created_at DESC, rowid DESC LIMIT ${limit} OFFSET ${start}`;
  return read(service, rows);
}

export function countArtifactsMadeIn(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
): number {
  const row = sql.get`SELECT count(*) AS total FROM artifacts
    WHERE origin_thread_id = ${threadId} AND account_id = ${accountId} AND deleted_at IS NULL`;
  return Number(row?.['total']);
}

/** Those that a person has brought into a conversation, the newest first. */
export function artifactsBroughtInto(
  service: Service,
  { accountId, threadId }: Workspace,
): Artifact[] {
  const rows = service.database.sql.all`SELECT artifact_id AS id FROM brought_artifacts
    WHERE thread_id = ${threadId} AND account_id = ${accountId} ORDER BY at DESC`;
  return read(service, rows);
}

const read = (service: Service, rows: unknown) =>
  v
    .parse(idRows, rows)
    .flatMap(({ id }) => findArtifact(service, id) ?? [])
    .filter(({ deletedAt }) => deletedAt === null);

export function bringArtifact(
  { database: { sql }, clock }: Service,
  { accountId, threadId }: Workspace,
  { id, originThreadId }: Artifact,
): void {
  if (originThreadId === threadId) return;
  sql.run`INSERT OR IGNORE INTO brought_artifacts (account_id, thread_id, artifact_id, at)
    VALUES (${accountId}, ${threadId}, ${id}, ${clock.now()})`;
}

/** Whether a conversation has made it, or got it before. */
export function isArtifactOf(
  { database: { sql } }: Service,
  { accountId, threadId }: Workspace,
  { id, originThreadId }: Artifact,
): boolean {
  const brought = sql.get`SELECT 1 FROM brought_artifacts
    WHERE account_id = ${accountId} AND thread_id = ${threadId} AND artifact_id = ${id}`;
  return originThreadId === threadId || brought !== undefined;
}

/** What goes with a conversation; the artefacts stay. */
export function forgetBrought({ database: { sql } }: Service, accountId: string, threadId: string) {
  sql.run`DELETE FROM brought_artifacts WHERE account_id = ${accountId} AND thread_id = ${threadId}`;
}
