import * as v from 'valibot';
import type { LibraryStats, ListFilter } from '#lib/library/channels.ts';
import type { Service } from '../../common/service.ts';
import { part, statement } from '../../common/sqlPart.ts';
import { listedArtifacts } from '../conditions.ts';

export function countArtifacts(service: Service, accountId: string, filter: ListFilter): number {
  const wanted = listedArtifacts(service, accountId, filter);
  const row = service.database.sql.get(
    ...statement(part`SELECT count(*) AS total FROM artifacts a WHERE ${wanted}`),
  );
  return Number(row?.['total']);
}

const groups = v.array(
  v.object({
    kind: v.string(),
    folderId: v.nullable(v.string()),
    count: v.number(),
    pinned: v.number(),
    bytes: v.number(),
  }),
);

/** What there is in a library, whatever its lists show of it. */
export function libraryStats({ database: { sql } }: Service, accountId: string): LibraryStats {
  const rows = sql.all`SELECT kind, folder_id AS folderId, count(*) AS count, sum(pinned) AS pinned,
      sum(size) AS bytes
    FROM artifacts INDEXED BY artifacts_counted
    WHERE account_id = ${accountId} AND deleted_at IS NULL GROUP BY folder_id, kind`;
  const stats: LibraryStats = { all: 0, bytes: 0, pinned: 0, kinds: {}, folders: {} };
  for (const { kind, folderId, count, pinned, bytes } of v.parse(groups, rows)) {
    stats.all += count;
    stats.pinned += pinned;
    stats.bytes += bytes;
    stats.kinds[kind] = (stats.kinds[kind] ?? 0) + count;
    if (folderId !== null) stats.folders[folderId] = (stats.folders[folderId] ?? 0) + count;
  }
  return stats;
}

/** How many artefacts lie in each project. */
export function artifactsByProject(
  { database: { sql } }: Service,
  accountId: string,
): ReadonlyMap<string, number> {
  const rows = sql.all`SELECT project_id AS id, count(*) AS count
    FROM artifacts INDEXED BY artifacts_of_project
    WHERE account_id = ${accountId} AND deleted_at IS NULL AND project_id IS NOT NULL
    GROUP BY project_id`;
  return new Map(rows.map((row) => [String(row['id']), Number(row['count'])]));
}
