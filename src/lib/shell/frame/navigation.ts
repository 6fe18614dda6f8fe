import { MENU_SECTIONS, type MenuEntry } from '#lib/area/menu.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import { areas } from '../../areas.ts';

interface MenuSection {
  titleKey: PlainTextKey;
  entries: readonly MenuEntry[];
}

/** The main menu, as the areas hand it in. Read while it is drawn: an entry may come and go. */
export function mainMenu(): MenuSection[] {
  const shown = areas.flatMap(({ menu = [] }) => menu).filter((entry) => entry.shown?.() ?? true);
  return MENU_SECTIONS.map((titleKey) => ({
    titleKey,
    entries: shown.filter(({ section }) => section === titleKey),
  })).filter(({ entries }) => entries.length > 0);
}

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
  { count }: Pick<MenuEntry, 'count'>,
  awaiting: number,
): NavBadge | undefined {
  if (count === 'awaiting') {
    return awaiting > 0
      ? { value: awaiting, tone: 'attention', labelKey: 'sidebar.threadsAwaiting' }
      : undefined;
  }
  const value = count?.() ?? 0;
  return value > 0 ? { value, tone: 'action', labelKey: 'nav.toSee' } : undefined;
}
