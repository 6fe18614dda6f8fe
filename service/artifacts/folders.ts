import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import { tellGrantees } from './grants.ts';
import { nextStamp } from './stamps.ts';
import { titleKey } from './titleKey.ts';

/** The folders in which people put their artefacts. Each lies in another one, or at the root of its project. */
export const folderMigrations: Migrations = {
  area: 'folders',
  steps: [
    `CREATE TABLE folders (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      name TEXT NOT NULL,
      name_key TEXT NOT NULL,
      project_id TEXT,
      parent_id TEXT,
      position INTEGER NOT NULL,
      created_at INTEGER NOT NULL,
      deleted_at INTEGER,
      deleted_with TEXT,
      stamp INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX folders_of_account ON folders (account_id);
    CREATE INDEX folders_in_folder ON folders (parent_id);`,
  ],
};

const folderRow = v.object({
  id: v.string(),
  ownerId: v.string(),
  name: v.string(),
  projectId: v.nullable(v.string()),
  parentId: v.nullable(v.string()),
  position: v.number(),
  /** In the trash since then, by itself or with a folder above it. */
  deletedAt: v.nullable(v.number()),
});
export type Folder = v.InferOutput<typeof folderRow>;

export function findFolder({ database: { sql } }: Service, id: string): Folder | undefined {
  const row = sql.get`SELECT id, account_id AS ownerId, name, project_id AS projectId,
      parent_id AS parentId, position, deleted_at AS deletedAt
    FROM folders WHERE id = ${id}`;
  return row && v.parse(folderRow, row);
}

interface NewFolder extends Pick<Folder, 'ownerId' | 'name'> {
  projectId?: string | null;
  parentId?: string | null;
}

/** Below another folder, it belongs to the project of that one. Folders of one place are sorted by name. */
export function makeFolder(
  service: Service,
  { ownerId, name, projectId = null, parentId = null }: NewFolder,
): Folder {
  const { database, clock } = service;
  const parent = parentId === null ? undefined : findFolder(service, parentId);
  const project = parent ? parent.projectId : projectId;
  const id = randomUUID();
  return database.transaction(() => {
    database.sql.run`INSERT INTO folders
        (id, account_id, name, name_key, project_id, parent_id, position, created_at, stamp)
      VALUES (${id}, ${ownerId}, ${name}, ${titleKey(name)}, ${project}, ${parentId}, 0,
        ${clock.now()}, ${nextStamp(service)})`;
    tellFolders(service, ownerId);
    return { id, ownerId, name, projectId: project, parentId, position: 0, deletedAt: null };
  });
}

/** Whoever sees folders of a person looks again. */
export function tellFolders(service: Service, ownerId: string): void {
  service.events.note(ownerId, 'folder.changed');
  tellGrantees(service, ownerId);
}

/** Those that are not in the trash. */
export function foldersOf({ database: { sql } }: Service, accountId: string): Folder[] {
  const rows = sql.all`SELECT id, account_id AS ownerId, name, project_id AS projectId,
      parent_id AS parentId, position, deleted_at AS deletedAt
    FROM folders WHERE account_id = ${accountId} AND deleted_at IS NULL ORDER BY position, name_key`;
  return v.parse(v.array(folderRow), rows);
}

/** The ids of the folders in which a folder lies, whatever their state; the nearest first. */
export function foldersAbove({ database: { sql } }: Service, id: string): string[] {
  const rows = sql.all`WITH RECURSIVE above (id) AS (
      SELECT parent_id FROM folders WHERE id = ${id}
      UNION SELECT parent_id FROM folders JOIN above USING (id))
    SELECT id FROM above WHERE id IS NOT NULL`;
  return rows.map((row) => String(row['id']));
}
