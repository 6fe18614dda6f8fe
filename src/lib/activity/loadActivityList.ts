import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_ACTIVITY, DEP_MAILBOXES, depActivityTier } from '#lib/core/loadKeys.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { valueOr, settleLoad } from '#lib/loading/settledLoad.ts';
import type { GroupPerson } from '#lib/groups/channels.ts';
import { itemInTab, type ActivityTab } from './list/activityTabs.ts';
import { activityListLimit, activityTabOf, activityTierOf } from './list/addresses.ts';
import { listWidthFromCookies } from './list/listWidth.ts';
import type { ActivityItem, ActivityPage, ActivityTier } from './records.ts';

export interface ActivityListData {
  results: ActivityItem[];
  hasMore: boolean;
  tier: ActivityTier;
  limit: number;
  listWidth: string | null;
  /** What can be done with mails that agents have filed away. */
  capabilities: string[];
  /** Offered first for an item. */
  members: GroupPerson[];
  /** Mails can be written. */
  hasMailbox: boolean;
  error: string | null;
  /** It looks empty, but could not be read. */
  listUnread: boolean;
}

const MEMBERS_OFFERED = 8;

export async function loadActivityList({
  url,
  params,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'> & {
  params: { tier?: string | undefined };
}): Promise<ActivityListData> {
  const tier = activityTierOf(params.tier);
  const tab = activityTabOf(url);
  const limit = activityListLimit(url);
  const unread = url.searchParams.has('unread');
  depends(DEP_ACTIVITY, depActivityTier(tier));
  const data: ActivityListData = {
    results: [],
    hasMore: false,
    tier,
    limit,
    listWidth: listWidthFromCookies(document.cookie),
    capabilities: [],
    members: [],
    hasMailbox: false,
    error: null,
    listUnread: false,
  };
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return data;
  const capabilities = settleLoad(bridge.invoke('cadence:capabilities', {}));
  const isMail = tier === 'active' && tab.id === 'mail';
  if (isMail) depends(DEP_MAILBOXES);
  const mailboxes = isMail ? settleLoad(bridge.invoke('email:list', {})) : undefined;
  const members = tier === 'active' ? settleLoad(readMembers(bridge)) : undefined;
  try {
    const { rows, hasMore, listUnread } = await readList(bridge, { tier, tab, limit, unread });
    const offered = valueOr(await members, []);
    return {
      ...data,
      results: rows,
      hasMore,
      listUnread,
      capabilities: valueOr(await capabilities, []),
      members: offered,
      hasMailbox: valueOr(await mailboxes, []).length > 0,
    };
  } catch (failure) {
    return { ...data, error: loadErrorText(failure) };
  }
}

const readMembers = (bridge: RouteBridge) =>
  bridge.invoke('colleagues:read', { limit: MEMBERS_OFFERED });

interface Wanted {
  tier: ActivityTier;
  tab: ActivityTab;
  limit: number;
  unread: boolean;
}

/** A filter that fails leaves the list itself; nobody else can tell what the person was given. */
async function readList(
  bridge: RouteBridge,
  { tier, tab, limit, unread }: Wanted,
): Promise<Pick<ActivityPage, 'rows' | 'hasMore'> & { listUnread: boolean }> {
  const { kinds } = tab;
  const isAssigned = tier === 'active' && tab.assigned === true;
  try {
    const page = await bridge.invoke('cadence:list', {
      limit,
      tier,
      ...(kinds && { kinds }),
      ...(isAssigned && { assigned: 'me' as const }),
      ...(unread && { unread: true as const }),
    });
    return { ...page, listUnread: false };
  } catch (failure) {
    if (isAssigned) return { rows: [], hasMore: false, listUnread: true };
    if (!kinds) throw failure;
    const { rows, hasMore } = await bridge.invoke('cadence:list', { limit, tier });
    return { rows: rows.filter((item) => itemInTab(tab, item)), hasMore, listUnread: false };
  }
}
