import * as v from 'valibot';
import type { LibrarySort, ListFilter, SortDirection } from '#lib/library/channels.ts';
import { readCursor, writeCursor } from '../../common/paging.ts';
import { refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { listOf, part, statement, words } from '../../common/sqlPart.ts';
import { listedArtifacts, matchesOf } from '../conditions.ts';

interface Listing {
  filter: ListFilter;
  /** Without one, what a search fits best comes first, and else the newest. */
  sort?: LibrarySort | undefined;
  dir?: SortDirection | undefined;
  limit: number;
  after?: string | undefined;
}

interface Sorting {
  /** The id comes last and decides, so that pages neither skip nor repeat a row. */
  by: readonly string[];
  usual: SortDirection;
}

const SORTINGS: Readonly<Record<LibrarySort, Sorting>> = {
  recent: { by: ['a.updated_at', 'a.id'], usual: 'desc' },
  name: { by: ['a.title_key', 'a.id'], usual: 'asc' },
  kind: { by: ['a.kind', 'a.title_key', 'a.id'], usual: 'asc' },
  size: { by: ['a.size', 'a.id'], usual: 'desc' },
};
const BEST_FIRST: Sorting = { by: ['m.rank', 'a.id'], usual: 'asc' };

const pageRows = v.array(
  v.object({
    id: v.string(),
    cursor: v.pipe(v.string(), v.parseJson(), v.array(v.union([v.string(), v.number()]))),
  }),
);

/** One page of the ids that a list holds. */
export function listArtifacts(
  service: Service,
  accountId: string,
  { filter, sort, dir, limit, after }: Listing,
): { ok: true; ids: string[]; next: string | undefined } | Refusal {
  const { sql } = service.database;
  const { q, ...unsearched } = filter;
  const best = sort === undefined && q !== undefined ? matchesOf(q) : undefined;
  const { by, usual } = best ? BEST_FIRST : SORTINGS[sort ?? 'recent'];
  const [direction, beyond] = (dir ?? usual) === 'desc' ? ['DESC', '<'] : ['ASC', '>'];
  const start = after === undefined ? undefined : readCursor(after);
  if (after !== undefined && start?.length !== by.length) {
    return refuse(400, 'The cursor cannot be read.', { reason: 'invalid_cursor' });
  }
  const columns = words(by.join(', '));
  // SQLite would go through the whole library for what was found, or is pinned.
  const from = best
    ? part`${best} m CROSS JOIN artifacts a ON a.id = m.artifact_id`
    : part`artifacts a ${filter.pinned ? part`INDEXED BY pinned_artifacts` : part``}`;
  const rows = sql.all(
    ...statement(part`SELECT a.id, json_array(${columns}) AS cursor FROM ${from}
      WHERE ${listedArtifacts(service, accountId, best ? unsearched : filter)}
        ${start ? part`AND (${columns}) ${words(beyond)} (${listOf(start)})` : part``}
      ORDER BY ${words(by.map((column) => `${column} ${direction}`).join(', '))}
      LIMIT ${limit + 1}`),
  );
  const found = v.parse(pageRows, rows);
  const last = found.length > limit ? found[limit - 1] : undefined;
  return {
    ok: true,
    ids: found.slice(0, limit).map(({ id }) => id),
    next: last && writeCursor(last.cursor),
  };
}
