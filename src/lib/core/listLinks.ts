/** Whether a page shows the sources of what it says. */
export function readsSources(address: URL): boolean {
  return address.searchParams.get('sources') === '1';
}

/** The same page with its sources shown or hidden. */
export function sourcesToggleHref(address: URL, shown: boolean): string {
  const query = new URLSearchParams(address.searchParams);
  if (shown) query.set('sources', '1');
  else query.delete('sources');
  return query.size === 0 ? address.pathname : `${address.pathname}?${query}`;
}

/** The query keys that a filter link clears: its own, and how far the list was read. */
export function withPagingReset(key: string): [string, 'start'] {
  return [key, 'start'];
}

export interface SortColumn {
  sort: string;
  label: string;
  initial: 'asc' | 'desc';
  fallback: boolean;
  ascending: string;
  descending: string;
  active: boolean;
}

/** The properties of a `SortHeader` in the head of a list that is no table. */
export function sortHeaderProps({ sort, active, ...column }: SortColumn) {
  return {
    ...column,
    value: sort,
    as: 'span',
    ...(active && { class: 'font-semibold text-texte [&_a]:font-semibold [&_a]:text-texte' }),
  } as const;
}
