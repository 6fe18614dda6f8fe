import { hrefOf, linkBase } from '../address/query.ts';

/** The page at `url` with another query, from the first row of its list; an empty query leaves no trace. */
export function searchHref(
  url: URL,
  name: string,
  query: string,
  reset: readonly string[] = [],
): string {
  const next = linkBase(url);
  if (query) next.searchParams.set(name, query);
  else next.searchParams.delete(name);
  for (const key of reset) next.searchParams.delete(key);
  return hrefOf(next);
}
