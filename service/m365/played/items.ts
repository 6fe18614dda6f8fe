import { createHash, randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { part, statement, words, type SqlPart } from '../../common/sqlPart.ts';
import type { Service } from '../../common/service.ts';

const flag = v.pipe(
  v.number(),
  v.transform((value) => value === 1),
);

const grantSchema = v.object({
  /** Whom it is for; absent for a link that works for whoever has it. */
  to: v.optional(
    v.object({
      kind: v.picklist(['user', 'group', 'everyone']),
      displayName: v.string(),
    }),
  ),
  roles: v.array(v.string()),
  link: v.optional(v.object({ scope: v.string(), type: v.string() })),
});
/** A way in which somebody reaches an item, and everything below it. */
export type Grant = v.InferOutput<typeof grantSchema>;

const itemRow = v.object({
  id: v.string(),
  driveId: v.string(),
  /** Null for the top of a drive. */
  parentId: v.nullable(v.string()),
  name: v.string(),
  isFolder: flag,
  /** Of a folder with all that is in it. */
  size: v.number(),
  /** Null for a folder, and for sound, which is made while it is sent. */
  sha256: v.nullable(v.string()),
  version: v.number(),
  createdAt: v.number(),
  modifiedAt: v.number(),
  modifiedBy: v.string(),
  /** When it got its name, which the search learns a while later. */
  namedAt: v.number(),
  formerName: v.nullable(v.string()),
  deletedAt: v.nullable(v.number()),
  /** A colleague who has it open. */
  openedBy: v.nullable(v.string()),
  /** The organisation keeps it, whatever anybody does. */
  isRetained: flag,
  grants: v.pipe(v.string(), v.parseJson(), v.array(grantSchema)),
  childCount: v.number(),
});
export type Item = v.InferOutput<typeof itemRow>;

const COLUMNS =
  words(`id, drive_id AS driveId, parent_id AS parentId, name, is_folder AS isFolder, size,
  sha256, version, created_at AS createdAt, modified_at AS modifiedAt, modified_by AS modifiedBy,
  named_at AS namedAt, former_name AS formerName, deleted_at AS deletedAt, opened_by AS openedBy,
  is_retained AS isRetained, grants,
  (SELECT count(*) FROM played_items child
    WHERE child.parent_id = played_items.id AND child.deleted_at IS NULL) AS childCount`);

/** `where` may go on with an order and a limit. */
export function itemsWhere({ database: { sql } }: Service, where: SqlPart): Item[] {
  const rows = sql.all(...statement(part`SELECT ${COLUMNS} FROM played_items WHERE ${where}`));
  return v.parse(v.array(itemRow), rows);
}

/** Undefined also for what lies in the bin. */
export function findItem(service: Service, driveId: string, id: string): Item | undefined {
  return itemsWhere(service, part`id = ${id} AND drive_id = ${driveId} AND deleted_at IS NULL`)[0];
}

export function childNamed(service: Service, parentId: string, name: string): Item | undefined {
  const key = nameKey(name);
  return itemsWhere(
    service,
    part`parent_id = ${parentId} AND name_key = ${key} AND deleted_at IS NULL`,
  )[0];
}

/** The folders that lead to an item, the top of the drive first. */
export function foldersAbove(service: Service, { driveId, parentId }: Item): Item[] {
  const parent = parentId === null ? undefined : findItem(service, driveId, parentId);
  return parent ? [...foldersAbove(service, parent), parent] : [];
}

/** An item with everything in it. */
export function withAllBelow(service: Service, { id }: Pick<Item, 'id'>): Item[] {
  return itemsWhere(
    service,
    part`deleted_at IS NULL AND id IN (
      WITH RECURSIVE below (id) AS (
        SELECT ${id} UNION ALL
        SELECT child.id FROM played_items child JOIN below ON child.parent_id = below.id
          WHERE child.deleted_at IS NULL
      ) SELECT id FROM below)`,
  );
}

/** Two names that differ in their capitals alone are one. */
export const nameKey = (name: string) => name.normalize('NFC').toLowerCase();

/** Changes with each change of the item, and is in quotes already. */
export function eTagOf({ id, version }: Pick<Item, 'id' | 'version'>): string {
  const hex = createHash('sha256').update(id).digest('hex').toUpperCase();
  const guid = [hex.slice(0, 8), hex.slice(8, 12), hex.slice(12, 16), hex.slice(16, 20)].join('-');
  return `"{${guid}-${hex.slice(20, 32)}},${version}"`;
}

type NewItem = Pick<Item, 'driveId' | 'parentId' | 'name' | 'modifiedBy'> &
  Partial<
    Pick<
      Item,
      'id' | 'isFolder' | 'size' | 'sha256' | 'createdAt' | 'modifiedAt' | 'isRetained' | 'grants'
    >
  > & { namedAt?: number };

export function addItem(service: Service, item: NewItem): string {
  const { id = newItemId(randomUUID()), driveId, parentId, name, modifiedBy } = item;
  const now = service.clock.now();
  const { isFolder = false, size = 0, sha256 = null, createdAt = now, modifiedAt = now } = item;
  const { isRetained = false, grants = [], namedAt = now } = item;
  service.database.sql
    .run`INSERT INTO played_items (id, drive_id, parent_id, name, name_key, is_folder,
      size, sha256, created_at, modified_at, modified_by, named_at, is_retained, grants)
    VALUES (${id}, ${driveId}, ${parentId}, ${name}, ${nameKey(name)}, ${Number(isFolder)}, 0, ${sha256},
      ${createdAt}, ${modifiedAt}, ${modifiedBy}, ${namedAt}, ${Number(isRetained)},
      ${JSON.stringify(grants)})`;
  growBy(service, id, size);
  return id;
}

/** An item and the folders around it hold so many bytes more. */
export function growBy({ database: { sql } }: Service, id: string | null, bytes: number): void {
  if (id === null || bytes === 0) return;
  sql.run`UPDATE played_items SET size = size + ${bytes} WHERE id IN (
    WITH RECURSIVE around (id) AS (
      SELECT ${id} UNION ALL
      SELECT parent_id FROM played_items JOIN around USING (id) WHERE parent_id IS NOT NULL
    ) SELECT id FROM around)`;
}

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';

/** As ids of items look; the same seed always gives the same one. */
export function newItemId(seed: string): string {
  const bytes = createHash('sha256').update(seed).digest();
  return `01${Array.from(bytes, (byte) => LETTERS[byte % LETTERS.length]).join('')}`;
}
