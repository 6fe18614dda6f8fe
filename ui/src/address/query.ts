/**
 * The members of a query, in their order, without the dropped ones. A member whose name starts with "/" names an act of
 * the page that a form was sent to; followed as a link it would be a lie, so it is never kept.
 */
export function keptParams(
  query: URLSearchParams,
  dropped: readonly string[] = [],
): [name: string, value: string][] {
  return [...query].filter(([name]) => !namesAct(name) && !dropped.includes(name));
}

/** The address that links to other views of the same page start from. */
export function linkBase(url: URL): URL {
  const base = new URL(url);
  for (const [name] of url.searchParams) if (namesAct(name)) base.searchParams.delete(name);
  return base;
}

/**
 * The same page with other members in its query: those without a value go, and so do the ones in `reset`, such as the
 * place in a list.
 */
export function hrefWith(
  url: URL,
  members: Readonly<Record<string, string | undefined>>,
  reset: readonly string[] = [],
): string {
  const next = linkBase(url);
  for (const name of reset) next.searchParams.delete(name);
  for (const [name, value] of Object.entries(members)) {
    if (value === undefined) next.searchParams.delete(name);
    else next.searchParams.set(name, value);
  }
  return hrefOf(next);
}

/** Path and query. A path of two slashes would name another host. */
export function hrefOf({ pathname, search }: Pick<URL, 'pathname' | 'search'>): string {
  return pathname.replace(/^\/{2,}/, '/') + search;
}

/** Members that say how far a list was read. Whatever lists something else begins anew. */
export const LIST_PLACE = ['start', 'after'] as const;

/** Attributes of links and forms that change the view: focus and scroll position stay where they are. */
export const STAY = { 'data-sveltekit-reset': 'false' } as const;

const namesAct = (name: string) => name.startsWith('/');
