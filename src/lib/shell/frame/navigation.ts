import { icons } from '@dovrane/ui';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import { threadsHref } from '#lib/core/routes/threads.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** How many things wait for the person in the areas, by the name that an entry's `count` gives. */
export type NavCounts = Readonly<Record<string, number>>;

export interface NavItem {
  path: string;
  labelKey: PlainTextKey;
  icon: IconSource;
  /** "awaiting" are the conversations that wait for an answer; any other name is one of the counts. */
  count?: string;
}

interface NavSection {
  titleKey: PlainTextKey;
  items: readonly NavItem[];
}

/** The main menu. An area that has a page adds its entry here, and what it counts to `navCounts`. */
export const NAV_SECTIONS: readonly NavSection[] = [
  {
    titleKey: 'nav.work',
    items: [
      {
        path: threadsHref(),
        labelKey: 'nav.discussions',
        icon: icons.discussion,
        count: 'awaiting',
      },
    ],
  },
];

/** Read while the menu is drawn, so that it follows the stores of the areas. */
export const navCounts = (): NavCounts => ({});

export function isUnder(path: string, route: string): boolean {
  return route === path || route.startsWith(`${path}/`);
}

export interface NavBadge {
  value: number;
  tone: 'attention' | 'action';
  labelKey: 'sidebar.threadsAwaiting' | 'nav.toSee';
}

/** What an entry of the menu counts; nothing when nothing waits there. */
export function badgeOf(
  { count }: Pick<NavItem, 'count'>,
  awaiting: number,
  counts: NavCounts,
): NavBadge | undefined {
  if (count === 'awaiting') {
    return awaiting > 0
      ? { value: awaiting, tone: 'attention', labelKey: 'sidebar.threadsAwaiting' }
      : undefined;
  }
  const value = count === undefined ? 0 : (counts[count] ?? 0);
  return value > 0 ? { value, tone: 'action', labelKey: 'nav.toSee' } : undefined;
}
