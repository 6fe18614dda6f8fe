import { withQuery } from './address.ts';

/** What a sortable list keeps in its address. */
export interface ListQuery {
  q?: string | undefined;
  after?: string | undefined;
  reauthorized?: boolean | undefined;
  sort?: string | undefined;
  order?: 'asc' | 'desc' | undefined;
  kind?: string | undefined;
  details?: string | undefined;
}

/** The query of a list, with its "?"; what every list does by itself is not written. */
export function listQueryString(query: ListQuery): string {
  const { q, after, reauthorized, sort, order, kind, details } = query;
  const usualOrder = sort === 'recent' ? 'desc' : 'asc';
  return withQuery('', {
    q,
    after,
    reauthorized: reauthorized === undefined ? undefined : String(reauthorized),
    sort: sort === 'name' ? undefined : sort,
    order: order === usualOrder ? undefined : order,
    kind,
    details,
  });
}
