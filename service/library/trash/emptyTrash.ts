import { setImmediate as nextTurn } from 'node:timers/promises';
import * as v from 'valibot';
import { removeAlong } from '../../area/goesWith.ts';
import { releaseContents } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';
import { trashBegin } from '../conditions.ts';

/** Few enough that others get their answers in between. */
const AT_ONCE = 25;

/** Removes for good what lay in the trash for long enough, and the contents that nothing names any more. */
export async function emptyTrash(service: Service): Promise<void> {
  const contents = new Set<string>();
  let isEmpty = false;
  while (!isEmpty) {
    isEmpty = removeSome(service, contents);
    await nextTurn();
    // What is left goes after the next start.
    if (service.stopping.aborted) return;
  }
  if (contents.size > 0) releaseContents(service, contents);
}

const goneRows = v.array(v.object({ id: v.string(), accountId: v.string() }));

function removeSome(service: Service, contents: Set<string>): boolean {
  const { database, clock } = service;
  const { sql } = database;
  const before = trashBegin(clock.now());
  const artifacts = v.parse(
    goneRows,
    sql.all`SELECT id, account_id AS accountId FROM artifacts
      WHERE deleted_at <= ${before} LIMIT ${AT_ONCE}`,
  );
  const folders = v.parse(
    goneRows,
    sql.all`SELECT id, account_id AS accountId FROM folders
      WHERE deleted_at <= ${before} LIMIT ${AT_ONCE}`,
  );
  for (const { id, accountId } of artifacts) removeAlong(service, 'artifact', accountId, id);
  for (const { id, accountId } of folders) removeAlong(service, 'folder', accountId, id);
  database.transaction(() => {
    for (const { id } of artifacts) {
      const files = sql.all`SELECT sha256 FROM artifact_files WHERE artifact_id = ${id}`;
      for (const { sha256 } of files) contents.add(String(sha256));
      sql.run`DELETE FROM artifacts WHERE id = ${id}`;
    }
    for (const { id } of folders) {
      // What was deleted later out of such a folder comes back to the root.
      sql.run`UPDATE artifacts SET folder_id = NULL WHERE folder_id = ${id}`;
      sql.run`UPDATE folders SET parent_id = NULL WHERE parent_id = ${id}`;
      sql.run`DELETE FROM folders WHERE id = ${id}`;
    }
  });
  return artifacts.length + folders.length === 0;
}

const HOUR_MS = 60 * 60_000;

/** From the start on, and then every hour. */
export function keepTrashEmptied(service: Service): void {
  // The first time comes when all areas are open, to remove what is theirs.
  const first = setTimeout(() => emptySoon(service)).unref();
  const again = setInterval(() => emptySoon(service), HOUR_MS).unref();
  service.stopping.addEventListener('abort', () => {
    clearTimeout(first);
    clearInterval(again);
  });
}

/** Nobody waits for it: to the person, what goes for good is gone already. */
export function emptySoon(service: Service): void {
  emptyTrash(service).catch((error: unknown) => {
    console.error('The trash could not be emptied:', error);
  });
}
