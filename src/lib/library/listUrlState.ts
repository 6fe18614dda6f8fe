import { withQuery } from '#lib/core/routes/address.ts';
import { startOf } from '#lib/loading/paging.ts';
import { kindFilterOf } from './kindFilters.ts';
import { SORT_DIRECTIONS, type SortDirection } from './listing.ts';

/** So many rows come with the page, and with each wish for more. */
export const LIST_PAGE = 50;
/** No list shows more rows. */
export const LIST_CEILING = 2000;
/** What one call of the service may ask for. */
export const LIST_CALL_MAX = 200;

export interface ListUrlState<Sort extends string> {
  sort: Sort;
  dir: SortDirection;
  kind: string | null;
  /** How many rows were shown when the person asked for more. */
  start: number;
}

interface ListOptions<Sort extends string> {
  sorts: readonly Sort[];
  defaultSort: Sort;
  /** The sorts that begin with the smallest; the others begin with the newest or the largest. */
  ascending: readonly Sort[];
  path: () => string;
}

/** How a list keeps its sort, its kind and its length in the address. */
export function listUrlState<Sort extends string>(options: ListOptions<Sort>) {
  const { sorts, defaultSort, ascending, path } = options;

  const defaultDir = (sort: Sort): SortDirection => (ascending.includes(sort) ? 'asc' : 'desc');

  function read(query: Pick<URLSearchParams, 'get'>): ListUrlState<Sort> {
    const sort = sorts.find((one) => one === query.get('sort')) ?? defaultSort;
    const dir = SORT_DIRECTIONS.find((one) => one === query.get('order')) ?? defaultDir(sort);
    return { sort, dir, kind: kindFilterOf(query.get('kind')), start: readStart(query) };
  }

  /** The address of the list with some of its state changed. It begins at the first rows again. */
  function href(state: ListUrlState<Sort>, patch: Partial<ListUrlState<Sort>> = {}): string {
    const { sort, dir, kind, start } = { ...state, start: 0, ...patch };
    return withQuery(path(), {
      sort: sort === defaultSort ? null : sort,
      order: dir === defaultDir(sort) ? null : dir,
      kind,
      start: start > 0 ? start : null,
    });
  }

  return { defaultSort, defaultDir, read, href };
}

/** No further than the last page. */
const readStart = (query: Pick<URLSearchParams, 'get'>) =>
  Math.min(startOf(query.get('start')), LIST_CEILING - LIST_PAGE);
