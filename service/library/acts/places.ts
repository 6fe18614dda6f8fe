import { foldersAbove, type Folder } from '../../artifacts/folders.ts';
import type { Service } from '../../common/service.ts';
import { part, statement, type SqlPart } from '../../common/sqlPart.ts';
import { leaveOut, type Refused } from './choose.ts';
import type { Act } from './record.ts';

/** Leaves out what cannot lie in a folder: the folders that hold it, and things of another project. */
export function leaveOutOf(service: Service, act: Act, { id, projectId }: Folder): Refused[] {
  const around = JSON.stringify([id, ...foldersAbove(service, id)]);
  return [
    ...leaveOut(
      service,
      act,
      'under_itself',
      part`type = 'folder' AND id IN (SELECT value FROM json_each(${around}))`,
    ),
    // A file of no project joins that of the folder; a folder holds files that might not.
    ...leaveOut(
      service,
      act,
      'project_differs',
      part`project_id IS NOT ${projectId} AND (type = 'folder' OR project_id IS NOT NULL)`,
    ),
  ];
}

/** Before they move: tells the history of each file from where to where. In `to`, `a` is a file and `i` its item. */
export function noteMoves(
  { database: { sql }, clock }: Service,
  { id: actId, accountId }: Act,
  to: SqlPart,
): void {
  const author = JSON.stringify({ kind: 'person', id: accountId });
  sql.run(
    ...statement(part`INSERT INTO artifact_history (artifact_id, at, author, event)
      SELECT a.id, ${clock.now()}, ${author}, json_object('kind', 'moved',
        'from', json(CASE WHEN f.id IS NOT NULL THEN json_object('id', f.id, 'name', f.name) END),
        'to', json(CASE WHEN t.id IS NOT NULL THEN json_object('id', t.id, 'name', t.name) END))
      FROM library_act_items i JOIN artifacts a ON a.id = i.id
        LEFT JOIN folders f ON f.id = a.folder_id LEFT JOIN folders t ON t.id = ${to}
      WHERE i.act_id = ${actId} AND i.type = 'artifact' AND a.folder_id IS NOT ${to}
        AND a.deleted_at IS NULL AND i.deleted_at IS NULL`),
  );
}

/** What came out of the trash, or lay in something that went there, lies at the root when its folder is not there. */
export function leaveGoneFolders(
  { database: { sql } }: Service,
  { accountId }: Pick<Act, 'accountId'>,
  stamp: number,
): void {
  sql.run`UPDATE artifacts SET folder_id = NULL, stamp = ${stamp}
    WHERE deleted_at IS NULL AND folder_id IN (
      SELECT id FROM folders WHERE account_id = ${accountId} AND deleted_at IS NOT NULL)`;
  sql.run`UPDATE folders SET parent_id = NULL, stamp = ${stamp}
    WHERE deleted_at IS NULL AND parent_id IN (
      SELECT id FROM folders WHERE account_id = ${accountId} AND deleted_at IS NOT NULL)`;
}
