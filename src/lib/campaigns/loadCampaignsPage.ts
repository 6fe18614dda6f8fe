import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_CAMPAIGNS } from '#lib/core/loadKeys.ts';
import { listGroups } from '#lib/groups/groupsPaging.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import type { Campaign } from './records.ts';

export interface CampaignsPageData {
  campaigns: Campaign[];
  /** There is a group that the person manages, and a deck that no campaign has. */
  canCreate: boolean;
  error: string | null;
}

export async function loadCampaignsPage({
  fetch,
  depends,
}: Pick<LoadEvent, 'fetch' | 'depends'>): Promise<CampaignsPageData> {
  depends(DEP_CAMPAIGNS);
  await bridgeReady;
  const none = { campaigns: [], canCreate: false, error: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return none;
  try {
    const campaigns = await bridge.invoke('campaigns:list', {});
    const [groups, decks] = await Promise.all([
      listGroups(bridge).then(
        (read) => read.groups,
        () => [],
      ),
      bridge.invoke('decks:list', {}).catch(() => []),
    ]);
    const canCreate =
      groups.some(({ myRole }) => myRole === 'admin') &&
      decks.some(({ mine, campaignId }) => mine && campaignId === null);
    return { campaigns, canCreate, error: null };
  } catch (failure) {
    return { ...none, error: loadErrorText(failure) };
  }
}
