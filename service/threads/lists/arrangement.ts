import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { MenuPlacement, NewSection } from '#lib/bridge/channels/threadMenu.ts';
import { notFound, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';

/**
 * The order that a person gives their conversations: what is pinned, and the sections that they
 * named. A pinned conversation keeps its section, to which it returns.
 */

const placementRow = v.pipe(
  v.object({ sectionId: v.nullable(v.string()), pinned: v.number() }),
  v.transform(({ sectionId, pinned }) => ({ sectionId, pinned: pinned === 1 })),
);

export function findPlacement(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): MenuPlacement | undefined {
  const row = sql.get`SELECT section_id AS sectionId, pinned FROM listed_threads
    WHERE account_id = ${accountId} AND id = ${threadId}`;
  return row && v.parse(placementRow, row);
}

export function placeThread(
  service: Service,
  accountId: string,
  threadId: string,
  { sectionId, pinned }: MenuPlacement,
): Refusal | undefined {
  const { sql } = service.database;
  return tellingMenus(service, accountId, () => {
    if (sectionId !== null && !findSection(service, accountId, sectionId)) {
      return notFound('section');
    }
    const { changes } = sql.run`UPDATE listed_threads
      SET section_id = ${sectionId}, pinned = ${Number(pinned)}
      WHERE account_id = ${accountId} AND id = ${threadId}`;
    return changes === 0 ? notFound('thread') : undefined;
  });
}

export function isPinnedFolded({ database: { sql } }: Service, accountId: string): boolean {
  const row = sql.get`SELECT pinned_folded FROM thread_menus WHERE account_id = ${accountId}`;
  return row?.['pinned_folded'] === 1;
}

export function foldPinned(service: Service, accountId: string, folded: boolean): void {
  tellingMenus(service, accountId, () => {
    service.database.sql.run`INSERT OR REPLACE INTO thread_menus (account_id, pinned_folded)
      VALUES (${accountId}, ${Number(folded)})`;
  });
}

const sectionRow = v.pipe(
  v.object({ id: v.string(), name: v.string(), folded: v.number() }),
  v.transform(({ folded, ...section }) => ({ ...section, folded: folded === 1 })),
);

/** The oldest first. */
export function listSections(
  { database: { sql } }: Service,
  accountId: string,
): v.InferOutput<typeof sectionRow>[] {
  const rows = sql.all`SELECT id, name, folded FROM thread_sections
    WHERE account_id = ${accountId} ORDER BY position`;
  return v.parse(v.array(sectionRow), rows);
}

export function createSection(service: Service, accountId: string, name: string): NewSection {
  const id = randomUUID();
  tellingMenus(service, accountId, () => {
    service.database.sql.run`INSERT INTO thread_sections (id, account_id, name)
      VALUES (${id}, ${accountId}, ${name})`;
  });
  return { id, name, folded: false };
}

export function changeSection(
  service: Service,
  accountId: string,
  sectionId: string,
  change: { name?: string | undefined; folded?: boolean | undefined },
): Refusal | undefined {
  return tellingMenus(service, accountId, () => {
    const section = findSection(service, accountId, sectionId);
    if (!section) return notFound('section');
    const { name = section.name, folded = section.folded } = change;
    service.database.sql.run`UPDATE thread_sections SET name = ${name}, folded = ${Number(folded)}
      WHERE id = ${sectionId}`;
    return undefined;
  });
}

/** Its conversations stay; they are in no section then. */
export function deleteSection(
  service: Service,
  accountId: string,
  sectionId: string,
): Refusal | undefined {
  return tellingMenus(service, accountId, () => {
    const { changes } = service.database.sql.run`DELETE FROM thread_sections
      WHERE id = ${sectionId} AND account_id = ${accountId}`;
    return changes === 0 ? notFound('section') : undefined;
  });
}

function findSection(service: Service, accountId: string, sectionId: string) {
  return listSections(service, accountId).find(({ id }) => id === sectionId);
}

/** The menus of all pages read anew, unless nothing was changed. */
function tellingMenus<Outcome extends Refusal | undefined | void>(
  { database, events }: Service,
  accountId: string,
  change: () => Outcome,
): Outcome {
  return database.transaction(() => {
    const refusal = change();
    if (!refusal) events.note(accountId, 'thread.menu');
    return refusal;
  });
}
