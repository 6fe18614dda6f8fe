import * as v from 'valibot';
import type { Service } from '../../common/service.ts';
import type { Item } from './items.ts';

const versionRow = v.object({
  version: v.number(),
  at: v.number(),
  by: v.string(),
  size: v.number(),
});

/** The latest first: what the item holds now is one of them. */
export function versionsOf({ database: { sql } }: Service, item: Item) {
  const { id, version, modifiedAt: at, modifiedBy: by, size } = item;
  const former = sql.all`SELECT version, at, by, size FROM played_versions
    WHERE item_id = ${id} ORDER BY version DESC`;
  return [{ version, at, by, size }, ...v.parse(v.array(versionRow), former)];
}
