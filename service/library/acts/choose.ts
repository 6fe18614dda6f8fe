import * as v from 'valibot';
import type { BulkActionResult, ReadSelection, RefusalReason } from '#lib/library/channels.ts';
import type { Service } from '../../common/service.ts';
import { part, statement, type SqlPart } from '../../common/sqlPart.ts';
import {
  listedArtifacts,
  listedFolders,
  trashBegin,
  trashedArtifacts,
  trashedFolders,
} from '../conditions.ts';
import type { Act } from './record.ts';

/** Where the things of an act lie before it. */
type Place = 'library' | 'trash';

export interface Refused {
  kind: 'artifact' | 'folder';
  id: string;
  reason: RefusalReason;
}

/** Notes what is chosen, as it is now, and says what was named and is not there. */
export function choose(service: Service, act: Act, select: ReadSelection, place: Place): Refused[] {
  const { sql } = service.database;
  const chosen = chosenBy(service, act, select, place);
  sql.run(
    ...statement(part`INSERT INTO library_act_items
      (act_id, type, id, folder_id, project_id, pinned, deleted_at, deleted_with)
      SELECT ${act.id}, 'artifact', a.id, a.folder_id, a.project_id, a.pinned, a.deleted_at,
        a.deleted_with
      FROM artifacts a WHERE ${chosen.artifacts}`),
  );
  sql.run(
    ...statement(part`INSERT INTO library_act_items
      (act_id, type, id, folder_id, project_id, pinned, deleted_at, deleted_with)
      SELECT ${act.id}, 'folder', f.id, f.parent_id, f.project_id, 0, f.deleted_at, f.deleted_with
      FROM folders f WHERE ${chosen.folders}`),
  );
  return 'artifactIds' in select ? missing(service, act, select, place) : [];
}

function chosenBy(
  service: Service,
  { accountId }: Act,
  select: ReadSelection,
  place: Place,
): { artifacts: SqlPart; folders: SqlPart } {
  const there =
    place === 'library'
      ? { artifacts: listedArtifacts(service, accountId, {}), folders: liveFolders(accountId) }
      : {
          artifacts: trashedArtifacts(service, accountId, {}),
          folders: trashedFolders(service, accountId, {}),
        };
  if ('artifactIds' in select) {
    const { artifactIds, folderIds } = select;
    return {
      artifacts: part`a.id IN ${idsIn(artifactIds)} AND ${there.artifacts}`,
      folders: part`f.id IN ${idsIn(folderIds)} AND ${there.folders}`,
    };
  }
  const whole =
    'list' in select
      ? {
          artifacts: listedArtifacts(service, accountId, select.list),
          folders: listedFolders(accountId, select.list),
        }
      : {
          artifacts: trashedArtifacts(service, accountId, select.trash),
          folders: trashedFolders(service, accountId, select.trash),
        };
  const { asOf, exceptArtifactIds, exceptFolderIds } = select;
  return {
    artifacts: part`${whole.artifacts} AND ${there.artifacts} AND a.stamp <= ${Number(asOf)}
      AND a.id NOT IN ${idsIn(exceptArtifactIds)}`,
    folders: part`${whole.folders} AND ${there.folders} AND f.stamp <= ${Number(asOf)}
      AND f.id NOT IN ${idsIn(exceptFolderIds)}`,
  };
}

const liveFolders = (accountId: string) =>
  part`f.account_id = ${accountId} AND f.deleted_at IS NULL`;

/** Ids as they are stored, in however many there are. */
const idsIn = (ids: readonly string[]) =>
  part`(SELECT value FROM json_each(${JSON.stringify(ids.map((id) => id.toLowerCase()))}))`;

function missing(
  { database: { sql }, clock }: Service,
  { id: actId, accountId }: Act,
  { artifactIds, folderIds }: Extract<ReadSelection, { artifactIds: string[] }>,
  place: Place,
): Refused[] {
  const rows = sql.all`SELECT type, id FROM library_act_items WHERE act_id = ${actId}`;
  const found = new Set(rows.map((row) => `${row['type']} ${row['id']}`));
  const refused = [
    ...artifactIds.map((id) => ({ kind: 'artifact' as const, id: id.toLowerCase() })),
    ...folderIds.map((id) => ({ kind: 'folder' as const, id: id.toLowerCase() })),
  ].filter(({ kind, id }) => !found.has(`${kind} ${id}`));
  if (refused.length === 0) return [];
  const before = trashBegin(clock.now());
  const late = sql.all`SELECT id FROM artifacts WHERE account_id = ${accountId} AND deleted_at <= ${before}
    UNION ALL SELECT id FROM folders WHERE account_id = ${accountId} AND deleted_at <= ${before}`;
  const tooLate = new Set(place === 'trash' ? late.map((row) => row['id']) : []);
  return refused.map((item) => ({
    ...item,
    reason: tooLate.has(item.id) ? 'restore_window_passed' : 'not_found',
  }));
}

/** What lies in a chosen folder goes with it: to be chosen besides makes no difference. */
export function leaveToFolders({ database: { sql } }: Service, { id }: Act): void {
  sql.run`WITH RECURSIVE
    chosen (id) AS (SELECT id FROM library_act_items WHERE act_id = ${id} AND type = 'folder'),
    below (id) AS (SELECT f.id FROM folders f JOIN chosen ON f.parent_id = chosen.id
      UNION SELECT f.id FROM folders f JOIN below ON f.parent_id = below.id)
    DELETE FROM library_act_items WHERE act_id = ${id} AND (type = 'folder' AND id IN below
      OR type = 'artifact' AND (folder_id IN chosen OR folder_id IN below))`;
}

/** Notes also what the chosen folders take along: out of the library, or back into it. */
export function chooseContents({ database: { sql } }: Service, { id }: Act, place: Place): void {
  if (place === 'library') {
    sql.run`WITH RECURSIVE below (id, top) AS (
        SELECT id, id FROM library_act_items WHERE act_id = ${id} AND type = 'folder'
        UNION SELECT f.id, top FROM folders f JOIN below ON f.parent_id = below.id
          WHERE f.deleted_at IS NULL)
      INSERT INTO library_act_items
      SELECT ${id}, 'folder', f.id, top, parent_id, project_id, 0, deleted_at, deleted_with
        FROM below JOIN folders f USING (id) WHERE id <> top
      UNION ALL
      SELECT ${id}, 'artifact', a.id, top, folder_id, project_id, pinned, deleted_at, deleted_with
        FROM below CROSS JOIN artifacts a ON folder_id = below.id WHERE deleted_at IS NULL`;
  } else {
    sql.run`WITH chosen (top) AS (
        SELECT id FROM library_act_items WHERE act_id = ${id} AND type = 'folder')
      INSERT INTO library_act_items
      SELECT ${id}, 'folder', id, top, parent_id, project_id, 0, deleted_at, deleted_with
        FROM chosen CROSS JOIN folders ON deleted_with = top
      UNION ALL
      SELECT ${id}, 'artifact', id, top, folder_id, project_id, pinned, deleted_at, deleted_with
        FROM chosen CROSS JOIN artifacts ON deleted_with = top`;
  }
}

const itemRows = v.array(v.object({ kind: v.picklist(['artifact', 'folder']), id: v.string() }));

/** Takes out of the act what it must not do, and says which. In the condition, `i` is an item. */
export function leaveOut(
  { database: { sql } }: Service,
  { id }: Act,
  reason: RefusalReason,
  condition: SqlPart,
): Refused[] {
  const rows = sql.all(
    ...statement(part`DELETE FROM library_act_items AS i WHERE act_id = ${id} AND ${condition}
      RETURNING type AS kind, id`),
  );
  return v.parse(itemRows, rows).map((item) => ({ ...item, reason }));
}

const MOST_NAMED = 50;

/** As pages read it, with the names of what is the person's own. */
export function wireRefused(
  { database: { sql } }: Service,
  { accountId }: Act,
  refused: readonly Refused[],
): BulkActionResult['refused'] {
  const nameOf = ({ kind, id }: Refused) => {
    const row =
      kind === 'folder'
        ? sql.get`SELECT name FROM folders WHERE id = ${id} AND account_id = ${accountId}`
        : sql.get`SELECT title AS name FROM artifacts WHERE id = ${id} AND account_id = ${accountId}`;
    return row ? String(row['name']) : null;
  };
  const rows = refused.slice(0, MOST_NAMED).map((item) => ({ ...item, name: nameOf(item) }));
  return { total: refused.length, rows };
}
