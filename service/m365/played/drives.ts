import * as v from 'valibot';
import type { Service } from '../../common/service.ts';
import { findItem, type Item } from './items.ts';

const siteRow = v.object({
  id: v.string(),
  name: v.string(),
  isSearchable: v.pipe(
    v.number(),
    v.transform((value) => value === 1),
  ),
});
export type Site = v.InferOutput<typeof siteRow>;

const driveRow = v.object({
  id: v.string(),
  email: v.string(),
  /** Null for a OneDrive. */
  siteId: v.nullable(v.string()),
  name: v.string(),
  description: v.nullable(v.string()),
  rootId: v.string(),
});
export type Drive = v.InferOutput<typeof driveRow>;

/** In the order in which they are listed. */
export function sitesOf({ database: { sql } }: Service, email: string): Site[] {
  return v.parse(
    v.array(siteRow),
    sql.all`SELECT id, name, is_searchable AS isSearchable FROM played_sites
      WHERE email = ${email} ORDER BY place`,
  );
}

/** The document libraries of a site. */
export function drivesOf({ database: { sql } }: Service, siteId: string): Drive[] {
  return v.parse(
    v.array(driveRow),
    sql.all`SELECT id, email, site_id AS siteId, name, description, root_id AS rootId
      FROM played_drives WHERE site_id = ${siteId} ORDER BY name`,
  );
}

/** Undefined for what the account does not reach. */
export function findDrive(
  { database: { sql } }: Service,
  email: string,
  id: string,
): Drive | undefined {
  const row = sql.get`SELECT id, email, site_id AS siteId, name, description, root_id AS rootId
    FROM played_drives WHERE id = ${id} AND email = ${email}`;
  return row && v.parse(driveRow, row);
}

export function rootOf(service: Service, { id, rootId }: Drive): Item {
  const root = findItem(service, id, rootId);
  if (!root) throw new Error(`The played drive ${id} has no top.`);
  return root;
}
