import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depCampaign } from '#lib/core/loadKeys.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import type { CampaignCheckpoint, CampaignDashboard, RevealJournal } from './records.ts';

export interface CampaignDashboardData {
  id: string;
  dashboard: CampaignDashboard | null;
  reveals: RevealJournal | null;
  checkpoints: CampaignCheckpoint[];
  error: string | null;
}

export async function loadCampaignDashboard(
  { fetch, depends }: Pick<LoadEvent, 'fetch' | 'depends'>,
  id: string,
): Promise<CampaignDashboardData> {
  depends(depCampaign(id));
  await bridgeReady;
  const none = { id, dashboard: null, reveals: null, checkpoints: [], error: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return none;
  try {
    const [dashboard, reveals, checkpoints] = await Promise.all([
      bridge.invoke('campaigns:dashboard', { campaignId: id }),
      bridge.invoke('campaigns:reveals', { campaignId: id }).catch(() => null),
      bridge.invoke('campaigns:checkpoints', { campaignId: id }).catch(() => []),
    ]);
    return { id, dashboard, reveals, checkpoints, error: null };
  } catch (failure) {
    raiseLoadFailure('campaign', failure);
    return { ...none, error: loadErrorText(failure) };
  }
}
