import { hostOf } from '../sites/hosts.ts';

export interface SourceItem {
  href: string;
  /** The name under which it is shown. */
  source: string;
  /** Path of the site's icon. */
  icon?: string | undefined;
  /** The number under which it is cited. */
  mark?: string | number | undefined;
  /** The person asked for this source. */
  asked?: boolean | undefined;
  /** The place in the source. */
  where?: string | undefined;
  mime?: string | undefined;
  role?: string | undefined;
}

export interface SourceGroup {
  host: string;
  href: string;
  icon: string | undefined;
  items: SourceItem[];
}

/** The sources by the site that they are on, in the order in which the sites come up. */
export function sourceGroups(items: readonly SourceItem[]): SourceGroup[] {
  const groups = new Map<string, SourceGroup>();
  for (const item of items) {
    const host = hostOf(item.href);
    const group = groups.get(host);
    if (group) {
      group.items.push(item);
      group.icon ??= item.icon;
    } else {
      groups.set(host, { host, href: item.href, icon: item.icon, items: [item] });
    }
  }
  return [...groups.values()];
}
