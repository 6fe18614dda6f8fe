import * as v from 'valibot';
import type { UndoResult } from '#lib/library/channels.ts';
import { foldersAbove } from '../../artifacts/folders.ts';
import { nextStamp } from '../../artifacts/stamps.ts';
import { refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { part } from '../../common/sqlPart.ts';
import { leaveGoneFolders, noteMoves } from './places.ts';
import { countsOf, findAct, forgetAct, type Act } from './record.ts';
import { tellAct } from './tell.ts';

/** Puts everything back to where and how it was, but for what somebody has touched since. */
export function undo(service: Service, accountId: string, id: string): UndoResult | Refusal {
  const { database } = service;
  return database.transaction(() => {
    const act = findAct(service, accountId, id);
    if (!act) return refuse(404, 'This cannot be taken back any more.', { reason: 'undo_gone' });
    const stayed = leaveTouched(service, act) + leaveWithoutPlace(service, act);
    const stamp = nextStamp(service);
    noteMoves(service, act, part`i.folder_id`);
    database.sql.run`UPDATE artifacts SET folder_id = i.folder_id, project_id = i.project_id,
        pinned = i.pinned, deleted_at = i.deleted_at, deleted_with = i.deleted_with, stamp = ${stamp}
      FROM library_act_items i
      WHERE act_id = ${act.id} AND type = 'artifact' AND i.id = artifacts.id`;
    database.sql.run`UPDATE folders SET parent_id = i.folder_id, deleted_at = i.deleted_at,
        deleted_with = i.deleted_with, stamp = ${stamp}
      FROM library_act_items i WHERE act_id = ${act.id} AND type = 'folder' AND i.id = folders.id`;
    leaveGoneFolders(service, act, stamp);
    const counts = countsOf(service, act);
    tellAct(service, act);
    forgetAct(service, act);
    return { ...counts, stayed };
  });
}

const touchedRows = v.array(
  v.object({ type: v.string(), id: v.string(), goesWith: v.nullable(v.string()) }),
);

/** What has another stamp by now, or is gone, stays as it is, and so does what lies in such a folder. */
function leaveTouched({ database: { sql } }: Service, { id, stamp }: Act): number {
  const rows = sql.all`DELETE FROM library_act_items AS i WHERE act_id = ${id} AND NOT EXISTS (
      SELECT 1 FROM artifacts a WHERE type = 'artifact' AND a.id = i.id AND a.stamp = ${stamp}
      UNION ALL
      SELECT 1 FROM folders f WHERE type = 'folder' AND f.id = i.id AND f.stamp = ${stamp})
    RETURNING type, id, goes_with AS goesWith`;
  const touched = v.parse(touchedRows, rows);
  const folders = new Set(touched.filter(({ type }) => type === 'folder').map((item) => item.id));
  if (folders.size > 0) {
    sql.run`WITH RECURSIVE below (id) AS (SELECT value FROM json_each(${JSON.stringify([...folders])})
        UNION SELECT f.id FROM folders f JOIN below ON f.parent_id = below.id)
      DELETE FROM library_act_items WHERE act_id = ${id} AND (type = 'folder' AND id IN below
        OR type = 'artifact' AND id IN (
          SELECT a.id FROM below CROSS JOIN artifacts a ON a.folder_id = below.id))`;
  }
  return touched.filter(({ goesWith }) => goesWith === null || !folders.has(goesWith)).length;
}

const movedRows = v.array(v.object({ id: v.string(), folderId: v.nullable(v.string()) }));

/** What was moved out of a folder that is gone by now, or lies in the thing itself, stays too. */
function leaveWithoutPlace(service: Service, { id: actId }: Act): number {
  const { sql } = service.database;
  const gone = sql.all`DELETE FROM library_act_items AS i
    WHERE act_id = ${actId} AND deleted_at IS NULL AND folder_id IS NOT NULL
      AND NOT EXISTS (SELECT 1 FROM folders f WHERE f.id = i.folder_id AND f.deleted_at IS NULL)
      AND EXISTS (SELECT 1 FROM artifacts a WHERE a.id = i.id AND a.deleted_at IS NULL
        UNION ALL SELECT 1 FROM folders f WHERE f.id = i.id AND f.deleted_at IS NULL)
    RETURNING id`;
  const moved = sql.all`SELECT i.id, i.folder_id AS folderId
    FROM library_act_items i JOIN folders f ON f.id = i.id
    WHERE act_id = ${actId} AND type = 'folder' AND i.deleted_at IS NULL AND f.deleted_at IS NULL
      AND f.parent_id IS NOT i.folder_id`;
  let stayed = gone.length;
  for (const { id, folderId } of v.parse(movedRows, moved)) {
    if (folderId !== null && [folderId, ...foldersAbove(service, folderId)].includes(id)) {
      sql.run`DELETE FROM library_act_items WHERE act_id = ${actId} AND type = 'folder' AND id = ${id}`;
      stayed += 1;
    } else {
      // At once, since the next one may lie in it.
      sql.run`UPDATE folders SET parent_id = ${folderId} WHERE id = ${id}`;
    }
  }
  return stayed;
}
