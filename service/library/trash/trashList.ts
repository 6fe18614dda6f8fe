import * as v from 'valibot';
import type { SortDirection, TrashSort, WireTrashRow } from '#lib/library/channels.ts';
import { iso } from '../../common/clock.ts';
import { readCursor, writeCursor } from '../../common/paging.ts';
import { refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { listOf, part, statement, words } from '../../common/sqlPart.ts';
import { trashedArtifacts, trashedFolders, trashEnd } from '../conditions.ts';

interface Listing {
  sort: TrashSort;
  dir?: SortDirection | undefined;
  kind?: string | undefined;
  limit: number;
  after?: string | undefined;
}

const COLUMNS: Readonly<Record<TrashSort, string>> = {
  deleted: 'deletedAt',
  name: 'titleKey',
  size: 'coalesce(sizeBytes, 0)',
};

const trashRows = v.array(
  v.object({
    id: v.string(),
    kind: v.string(),
    title: v.string(),
    mainPath: v.nullable(v.string()),
    sizeBytes: v.nullable(v.number()),
    from: v.nullable(v.string()),
    fromGone: v.nullable(v.number()),
    deletedAt: v.number(),
    cursor: v.pipe(v.string(), v.parseJson(), v.array(v.union([v.string(), v.number()]))),
  }),
);

/** One page of what somebody deleted. What went with a folder is only counted. */
export function listTrash(
  service: Service,
  accountId: string,
  { sort, dir, kind, limit, after }: Listing,
): { ok: true; items: WireTrashRow[]; total: number; next: string | undefined } | Refusal {
  const { sql } = service.database;
  const start = after === undefined ? undefined : readCursor(after);
  if (after !== undefined && start?.length !== 2) {
    return refuse(400, 'The cursor cannot be read.', { reason: 'invalid_cursor' });
  }
  const [direction, beyond] =
    (dir ?? (sort === 'name' ? 'asc' : 'desc')) === 'desc' ? ['DESC', '<'] : ['ASC', '>'];
  const column = COLUMNS[sort];
  const all = part`(SELECT a.id, a.kind, a.title, a.title_key AS titleKey, a.size AS sizeBytes,
        a.folder_id AS folderId, a.deleted_at AS deletedAt,
        a.metadata ->> '$.primaryFile' AS mainPath
      FROM artifacts a WHERE ${trashedArtifacts(service, accountId, { kind })}
    UNION ALL SELECT f.id, 'folder', f.name, f.name_key, NULL, f.parent_id, f.deleted_at, NULL
      FROM folders f WHERE ${trashedFolders(service, accountId, { kind })})`;
  const rows = sql.all(
    ...statement(part`SELECT t.*, p.name AS "from", p.deleted_at IS NOT NULL AS fromGone,
        json_array(${words(column)}, t.id) AS cursor
      FROM (SELECT * FROM ${all}
        WHERE ${start ? part`(${words(column)}, id) ${words(beyond)} (${listOf(start)})` : part`TRUE`}
        ORDER BY ${words(`${column} ${direction}, id ${direction}`)} LIMIT ${limit + 1}) t
      LEFT JOIN folders p ON p.id = folderId
      ORDER BY ${words(`${column} ${direction}, t.id ${direction}`)}`),
  );
  const found = v.parse(trashRows, rows);
  const last = found.length > limit ? found[limit - 1] : undefined;
  const total = sql.get(...statement(part`SELECT count(*) AS total FROM ${all}`));
  const items = found.slice(0, limit).map(({ id, kind, title, sizeBytes, deletedAt, ...row }) => ({
    id,
    kind,
    title,
    mainPath: row.mainPath,
    sizeBytes,
    items: kind === 'folder' ? countTaken(sql, id) : null,
    from: row.from,
    fromGone: row.fromGone === 1,
    deletedAt: iso(deletedAt),
    purgeAt: iso(trashEnd(deletedAt)),
  }));
  return {
    ok: true,
    items,
    total: Number(total?.['total']),
    next: last && writeCursor(last.cursor),
  };
}

function countTaken(sql: Service['database']['sql'], folderId: string): number {
  const row = sql.get`SELECT (SELECT count(*) FROM artifacts WHERE deleted_with = ${folderId})
    + (SELECT count(*) FROM folders WHERE deleted_with = ${folderId}) AS items`;
  return Number(row?.['items']);
}
