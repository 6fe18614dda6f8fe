import { hrefWith } from '../address/query.ts';

export type SortOrder = 'asc' | 'desc';

export interface SortColumn {
  /** The key by which the address names the column. */
  value: string;
  /** The order in which the column sorts first. */
  initial: SortOrder;
  /** The page sorts by this column while the address names none. */
  fallback: boolean;
}

/** The order in which the column sorts now; none while another one does. */
export function orderOf(url: URL, { value, initial, fallback }: SortColumn): SortOrder | undefined {
  const sort = url.searchParams.get('sort');
  if (sort === null ? !fallback : sort !== value) return undefined;
  const order = url.searchParams.get('order');
  return order === 'asc' || order === 'desc' ? order : initial;
}

/** Where the column's title leads: sorted by it, or the other way round. What is usual is left unsaid. */
export function sortHref(url: URL, column: SortColumn, reset: readonly string[]): string {
  const order = orderOf(url, column);
  const wanted = order ? opposite(order) : column.initial;
  const members = {
    sort: column.fallback ? undefined : column.value,
    order: wanted === column.initial ? undefined : wanted,
  };
  return hrefWith(url, members, reset);
}

const opposite = (order: SortOrder): SortOrder => (order === 'asc' ? 'desc' : 'asc');
