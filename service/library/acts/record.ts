import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { BulkActionResult } from '#lib/library/channels.ts';
import { nextStamp } from '../../artifacts/stamps.ts';
import { iso } from '../../common/clock.ts';
import type { Migrations } from '../../common/database.ts';
import type { Service } from '../../common/service.ts';

/**
 * What people did with their things, so that it can be taken back: for each thing, where and how it was before. What
 * a chosen folder takes along names that folder in `goes_with`. A thing comes back only while it still has the stamp
 * that the act gave it.
 */
export const actMigrations: Migrations = {
  area: 'libraryActs',
  steps: [
    `CREATE TABLE library_acts (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      at INTEGER NOT NULL,
      stamp INTEGER NOT NULL
    ) STRICT;
    CREATE TABLE library_act_items (
      act_id TEXT NOT NULL REFERENCES library_acts ON DELETE CASCADE,
      type TEXT NOT NULL,
      id TEXT NOT NULL,
      goes_with TEXT,
      folder_id TEXT,
      project_id TEXT,
      pinned INTEGER NOT NULL,
      deleted_at INTEGER,
      deleted_with TEXT,
      PRIMARY KEY (act_id, type, id)
    ) STRICT, WITHOUT ROWID;`,
  ],
};

/** How long an act can be taken back. */
const UNDO_MS = 60 * 60_000;

const actRow = v.object({ id: v.string(), accountId: v.string(), stamp: v.number() });
export type Act = v.InferOutput<typeof actRow>;

/** Begins in the transaction of the act, which first notes its things (`choose`) and then changes them. */
export function beginAct(service: Service, accountId: string): Act {
  const { database, clock } = service;
  const at = clock.now();
  database.sql.run`DELETE FROM library_acts WHERE at <= ${at - UNDO_MS}`;
  const act = { id: randomUUID(), accountId, stamp: nextStamp(service) };
  database.sql.run`INSERT INTO library_acts (id, account_id, at, stamp)
    VALUES (${act.id}, ${accountId}, ${at}, ${act.stamp})`;
  return act;
}

/** Undefined when it is not the person's, too long ago, or was taken back already. */
export function findAct(
  { database: { sql }, clock }: Service,
  accountId: string,
  id: string,
): Act | undefined {
  const row = sql.get`SELECT id, account_id AS accountId, stamp FROM library_acts
    WHERE id = ${id} AND account_id = ${accountId} AND at > ${clock.now() - UNDO_MS}`;
  return row && v.parse(actRow, row);
}

export function forgetAct({ database: { sql } }: Service, { id }: Pick<Act, 'id'>): void {
  sql.run`DELETE FROM library_acts WHERE id = ${id}`;
}

/** What comes back after its project was deleted belongs to none. */
export function forgetProject(
  { database: { sql } }: Service,
  _accountId: string,
  projectId: string,
): void {
  sql.run`UPDATE library_act_items SET project_id = NULL WHERE project_id = ${projectId}`;
}

export const undoOf = ({ clock }: Service, { id }: Act): BulkActionResult['undo'] => ({
  id,
  expiresAt: iso(clock.now() + UNDO_MS),
});

const countRow = v.object({
  artifacts: v.number(),
  folders: v.number(),
  chosenArtifacts: v.number(),
  chosenFolders: v.number(),
});

/** How many things an act is for, with all that chosen folders hold, and how many of them were chosen. */
export function countsOf(
  { database: { sql } }: Service,
  { id }: Act,
): Pick<BulkActionResult, 'count' | 'chosen'> {
  const row = sql.get`WITH RECURSIVE
    items AS (SELECT type, id, goes_with FROM library_act_items WHERE act_id = ${id}),
    below (id) AS (SELECT id FROM items WHERE type = 'folder'
      UNION SELECT f.id FROM folders f JOIN below ON f.parent_id = below.id
        WHERE f.deleted_at IS NULL)
    SELECT
      (SELECT count(*) FROM (SELECT id FROM items WHERE type = 'artifact'
        UNION SELECT a.id FROM below CROSS JOIN artifacts a ON a.folder_id = below.id
          WHERE a.deleted_at IS NULL)) AS artifacts,
      (SELECT count(*) FROM below) AS folders,
      (SELECT count(*) FROM items WHERE type = 'artifact' AND goes_with IS NULL) AS chosenArtifacts,
      (SELECT count(*) FROM items WHERE type = 'folder' AND goes_with IS NULL) AS chosenFolders`;
  const { artifacts, folders, chosenArtifacts, chosenFolders } = v.parse(countRow, row);
  return {
    count: { artifacts, folders },
    chosen: { artifacts: chosenArtifacts, folders: chosenFolders },
  };
}
