import { TARGET_FOLDER_NOT_FOUND } from '#lib/bridge/failures/failure.ts';
import type { BulkActionResult, ReadSelection } from '#lib/library/channels.ts';
import { findFolder } from '../../artifacts/folders.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { part } from '../../common/sqlPart.ts';
import { projects } from '../../projects/projects.ts';
import {
  choose,
  chooseContents,
  leaveOut,
  leaveToFolders,
  wireRefused,
  type Refused,
} from './choose.ts';
import { leaveGoneFolders, leaveOutOf, noteMoves } from './places.ts';
import { beginAct, countsOf, forgetAct, undoOf, type Act } from './record.ts';
import { countShared } from './shared.ts';
import { tellAct } from './tell.ts';

/** What people do with many things at once. All of it can be taken back, but for what goes for good. */

export function trash(
  service: Service,
  accountId: string,
  select: ReadSelection,
): BulkActionResult {
  const { database, clock } = service;
  return carryOut(service, accountId, (act) => {
    const refused = chooseToTrash(service, act, select);
    database.sql.run`UPDATE artifacts
      SET deleted_at = ${clock.now()}, deleted_with = goes_with, stamp = ${act.stamp}
      FROM library_act_items i
      WHERE act_id = ${act.id} AND type = 'artifact' AND i.id = artifacts.id`;
    database.sql.run`UPDATE folders
      SET deleted_at = ${clock.now()}, deleted_with = goes_with, stamp = ${act.stamp}
      FROM library_act_items i WHERE act_id = ${act.id} AND type = 'folder' AND i.id = folders.id`;
    return refused;
  });
}

/** What `trash` would do: nothing is changed. */
export function countTrash(
  service: Service,
  accountId: string,
  select: ReadSelection,
): BulkActionResult {
  return service.database.transaction(() => {
    const act = beginAct(service, accountId);
    const refused = wireRefused(service, act, chooseToTrash(service, act, select));
    const counts = countsOf(service, act);
    const shared = countShared(service, act);
    forgetAct(service, act);
    return { ...counts, shared, refused, undo: null };
  });
}

function chooseToTrash(service: Service, act: Act, select: ReadSelection): Refused[] {
  const refused = choose(service, act, select, 'library');
  leaveToFolders(service, act);
  chooseContents(service, act, 'library');
  return refused;
}

/** Null is the root of the project in which each thing is. */
export function move(
  service: Service,
  accountId: string,
  select: ReadSelection,
  targetId: string | null,
): BulkActionResult | Refusal {
  const { database } = service;
  const target = targetId === null ? null : findFolder(service, targetId);
  if (target === undefined || (target && (target.ownerId !== accountId || target.deletedAt))) {
    return refuse(404, 'The folder is not there any more.', { reason: TARGET_FOLDER_NOT_FOUND });
  }
  return carryOut(service, accountId, (act) => {
    const refused = choose(service, act, select, 'library');
    leaveToFolders(service, act);
    if (target) refused.push(...leaveOutOf(service, act, target));
    noteMoves(service, act, part`${targetId}`);
    database.sql.run`UPDATE artifacts SET folder_id = ${targetId},
        project_id = coalesce(${target?.projectId ?? null}, project_id), stamp = ${act.stamp}
      WHERE id IN (SELECT id FROM library_act_items WHERE act_id = ${act.id} AND type = 'artifact')`;
    database.sql.run`UPDATE folders SET parent_id = ${targetId}, stamp = ${act.stamp}
      WHERE id IN (SELECT id FROM library_act_items WHERE act_id = ${act.id} AND type = 'folder')`;
    return refused;
  });
}

/** Null takes it out of any project. In another project it lies at the root. */
export function setProject(
  service: Service,
  accountId: string,
  artifactId: string,
  projectId: string | null,
): BulkActionResult | Refusal {
  const { database } = service;
  if (projectId !== null && !projects.find(service, accountId, projectId)) {
    return notFound('project');
  }
  return carryOut(service, accountId, (act) => {
    const select = { artifactIds: [artifactId], folderIds: [] };
    const refused = choose(service, act, select, 'library');
    noteMoves(service, act, part`CASE WHEN a.project_id IS ${projectId} THEN a.folder_id END`);
    database.sql.run`UPDATE artifacts
      SET folder_id = CASE WHEN project_id IS ${projectId} THEN folder_id END,
        project_id = ${projectId}, stamp = ${act.stamp}
      WHERE id IN (SELECT id FROM library_act_items WHERE act_id = ${act.id})`;
    return refused;
  });
}

export function pin(
  service: Service,
  accountId: string,
  select: ReadSelection,
  pinned: boolean,
): BulkActionResult {
  return carryOut(service, accountId, (act) => {
    const refused = choose(service, act, select, 'library');
    refused.push(...leaveOut(service, act, 'folder_not_pinnable', part`type = 'folder'`));
    service.database.sql.run`UPDATE artifacts SET pinned = ${Number(pinned)}, stamp = ${act.stamp}
      WHERE id IN (SELECT id FROM library_act_items WHERE act_id = ${act.id})`;
    return refused;
  });
}

export function restore(
  service: Service,
  accountId: string,
  select: ReadSelection,
): BulkActionResult {
  return carryOut(service, accountId, (act) => {
    const refused = choose(service, act, select, 'trash');
    chooseContents(service, act, 'trash');
    setDeletion(service, act, null);
    leaveGoneFolders(service, act, act.stamp);
    return refused;
  });
}

/** For good. It leaves the trash at once, and `emptyTrash` removes it. */
export function purge(
  service: Service,
  accountId: string,
  select: ReadSelection,
): BulkActionResult {
  const result = carryOut(service, accountId, (act) => {
    const refused = choose(service, act, select, 'trash');
    chooseContents(service, act, 'trash');
    setDeletion(service, act, 0);
    return refused;
  });
  if (result.undo) forgetAct(service, result.undo);
  return { ...result, undo: null };
}

function setDeletion({ database: { sql } }: Service, { id, stamp }: Act, at: number | null): void {
  sql.run`UPDATE artifacts SET deleted_at = ${at}, deleted_with = NULL, stamp = ${stamp}
    WHERE id IN (SELECT id FROM library_act_items WHERE act_id = ${id} AND type = 'artifact')`;
  sql.run`UPDATE folders SET deleted_at = ${at}, deleted_with = NULL, stamp = ${stamp}
    WHERE id IN (SELECT id FROM library_act_items WHERE act_id = ${id} AND type = 'folder')`;
}

/** Hands `change` an act that is for nothing yet, and gets what had to stay as it was. */
function carryOut(
  service: Service,
  accountId: string,
  change: (act: Act) => Refused[],
): BulkActionResult {
  return service.database.transaction(() => {
    const act = beginAct(service, accountId);
    const refused = change(act);
    const counts = countsOf(service, act);
    const isDone = counts.chosen.artifacts + counts.chosen.folders > 0;
    if (isDone) tellAct(service, act);
    else forgetAct(service, act);
    return {
      ...counts,
      shared: null,
      refused: wireRefused(service, act, refused),
      undo: isDone ? undoOf(service, act) : null,
    };
  });
}
