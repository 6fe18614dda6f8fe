import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_GROUPS } from '#lib/core/loadKeys.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import type { Group } from './channels.ts';
import { groupsWanted, listGroups } from './groupsPaging.ts';

export interface GroupsPageData {
  groups: Group[];
  total: number;
  canCreate: boolean;
  error: string | null;
}

export async function loadGroupsPage({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<GroupsPageData> {
  depends(DEP_GROUPS);
  await bridgeReady;
  const none = { groups: [], total: 0, canCreate: false, error: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return none;
  try {
    return { ...(await listGroups(bridge, groupsWanted(url))), error: null };
  } catch (failure) {
    return { ...none, error: loadErrorText(failure) };
  }
}
