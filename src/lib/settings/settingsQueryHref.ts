/** As much of one as is read here; the page's own is such an address too. */
export interface PageAddress {
  pathname: string;
  searchParams: Iterable<[name: string, value: string]>;
}

/** The page's own address with other query members; a member without a value goes. */
export function settingsQueryHref(
  { pathname, searchParams }: PageAddress,
  members: Record<string, string | null | undefined>,
): string {
  // A form action leaves its name behind: `?/rename`.
  const query = new URLSearchParams([...searchParams].filter(([name]) => !name.startsWith('/')));
  for (const [name, value] of Object.entries(members)) {
    if (value === null || value === undefined) query.delete(name);
    else query.set(name, value);
  }
  const text = String(query).replace(/(^|&)new=(?=&|$)/, '$1new');
  return pathname + (text && `?${text}`);
}
