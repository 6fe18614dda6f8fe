import { hrefWith } from './query.ts';

export interface LinkTab {
  value: string;
  label: string;
  count?: number | undefined;
  /** An address of its own, in place of a value in the query. */
  href?: string | undefined;
  /** Whether a tab with an address of its own is the open one. */
  current?: boolean | undefined;
  /** What goes on behind the tab, in a word and in words. */
  state?: { kind: 'writing' | 'fresh' | 'planned'; says: string } | undefined;
}

/** The tab that the address asks for; the first one while it names none. */
export function askedTab(url: URL, name: string, items: readonly LinkTab[]): string | undefined {
  return (name ? url.searchParams.get(name) : null) ?? items[0]?.value;
}

export function isCurrentTab(item: LinkTab, asked: string | undefined): boolean {
  return item.href === undefined ? item.value === asked : Boolean(item.current);
}

/** Where a tab leads: the same page with `name` set, from the first row of its list. */
export function tabHref(url: URL, name: string, item: LinkTab): string {
  if (item.href !== undefined) return item.href;
  return hrefWith(url, { [name]: item.value }, ['start']);
}
