import { activityHref } from '#lib/core/routes/activity.ts';
import type { ActivityTier } from '../records.ts';
import { ACTIVITY_TABS, type ActivityTab, type TabId } from './activityTabs.ts';

/** Of a page, as far as it is read here. */
interface Address {
  pathname: string;
  searchParams: Pick<URLSearchParams, 'get' | 'has' | 'toString'>;
}

/** The list, what of it is shown and what is open stand in the address. */
export const TIER_SEGMENTS = { archive: 'archived', trash: 'trash' } as const;

export const ACTIVITY_PAGE_SIZE = 50;
export const ACTIVITY_LIST_MAX = 200;

export function activityTierOf(segment: string | undefined): ActivityTier {
  if (segment === TIER_SEGMENTS.archive) return 'archive';
  return segment === TIER_SEGMENTS.trash ? 'trash' : 'active';
}

export const activityTabOf = ({ searchParams }: Pick<Address, 'searchParams'>): ActivityTab =>
  ACTIVITY_TABS.find(({ id }) => id === searchParams.get('filter')) ?? ACTIVITY_TABS[0];

export function activityListPath(tier: ActivityTier, tab: TabId = 'all'): string {
  const path = tier === 'active' ? activityHref() : `${activityHref()}/${TIER_SEGMENTS[tier]}`;
  const isAll = tab === 'all' || (tab === 'assigned' && tier !== 'active');
  return isAll ? path : `${path}?filter=${tab}`;
}

/** How many items are listed: whole pages, up to a limit. */
export function activityListLimit({ searchParams }: Pick<Address, 'searchParams'>): number {
  const wanted = Number(searchParams.get('limit'));
  if (!Number.isFinite(wanted) || wanted <= ACTIVITY_PAGE_SIZE) return ACTIVITY_PAGE_SIZE;
  const pages = Math.ceil(wanted / ACTIVITY_PAGE_SIZE);
  return Math.min(ACTIVITY_LIST_MAX, pages * ACTIVITY_PAGE_SIZE);
}

export const moreItemsHref = (url: Address, shown: number): string => {
  const limit = Math.max(shown, ACTIVITY_PAGE_SIZE) + ACTIVITY_PAGE_SIZE;
  return changed(url, { limit: `${Math.min(ACTIVITY_LIST_MAX, limit)}` });
};

/** Whether the mails around the open one are shown. */
const CONVERSATION_PARAM = 'conversation';
export const isConversationOpen = ({ searchParams }: Pick<Address, 'searchParams'>): boolean =>
  searchParams.has(CONVERSATION_PARAM);
export const toggleConversationHref = (url: Address): string =>
  changed(url, { [CONVERSATION_PARAM]: isConversationOpen(url) ? null : '' });

/** `schedule` names the task whose results hold an item that is not in the list. */
export const openItemHref = (url: Address, id: string, schedule: string | null = null): string =>
  changed(url, { open: id, schedule, [CONVERSATION_PARAM]: null });

export const closeItemHref = (url: Address): string =>
  changed(url, { open: null, schedule: null, [CONVERSATION_PARAM]: null });

function changed(
  { pathname, searchParams }: Address,
  changes: Record<string, string | null>,
): string {
  const query = new URLSearchParams(`${searchParams}`);
  for (const [name, value] of Object.entries(changes)) {
    if (value === null) query.delete(name);
    else query.set(name, value);
  }
  const search = `${query}`;
  return search ? `${pathname}?${search}` : pathname;
}
