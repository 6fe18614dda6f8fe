import { hrefOf, linkBase } from '../address/query.ts';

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
  const next = linkBase(url);
  for (const key of reset) next.searchParams.delete(key);
  const order = orderOf(url, column);
  const wanted = order ? opposite(order) : column.initial;
  if (column.fallback) next.searchParams.delete('sort');
  else next.searchParams.set('sort', column.value);
  if (wanted === column.initial) next.searchParams.delete('order');
  else next.searchParams.set('order', wanted);
  return hrefOf(next);
}

const opposite = (order: SortOrder): SortOrder => (order === 'asc' ? 'desc' : 'asc');
