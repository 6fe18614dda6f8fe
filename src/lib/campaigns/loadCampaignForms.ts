import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import type { Group } from '#lib/groups/channels.ts';
import { listGroups } from '#lib/groups/groupsPaging.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { raiseAbsent, raiseLoadFailure } from '#lib/loading/pageError.ts';
import type { Deck } from '#lib/revision/records.ts';
import type { Campaign } from './records.ts';

export interface NewCampaignData {
  decks: Deck[];
  groups: Group[];
  /** That the address names, when it is free. */
  deckId: string;
  error: string | null;
}

export async function loadNewCampaign({
  url,
  fetch,
}: Pick<LoadEvent, 'url' | 'fetch'>): Promise<NewCampaignData> {
  await bridgeReady;
  const none = { decks: [], groups: [], deckId: '', error: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return none;
  try {
    const [all, { groups }] = await Promise.all([
      bridge.invoke('decks:list', {}),
      listGroups(bridge),
    ]);
    const decks = all.filter(({ mine, campaignId }) => mine && campaignId === null);
    const asked = url.searchParams.get('deck');
    return {
      decks,
      groups: groups.filter(({ myRole }) => myRole === 'admin'),
      deckId: decks.find(({ id }) => id === asked)?.id ?? '',
      error: null,
    };
  } catch (failure) {
    return { ...none, error: loadErrorText(failure) };
  }
}

export interface CampaignSettingsData {
  /** Null for one that the person cannot change, or no longer. */
  campaign: Campaign | null;
  error: string | null;
}

export async function loadCampaignSettings(
  { fetch }: Pick<LoadEvent, 'fetch'>,
  id: string,
): Promise<CampaignSettingsData> {
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { campaign: null, error: null };
  let all: Campaign[];
  try {
    all = await bridge.invoke('campaigns:list', {});
  } catch (failure) {
    raiseLoadFailure('campaign', failure);
    return { campaign: null, error: loadErrorText(failure) };
  }
  const found = all.find((one) => one.id === id);
  if (!found) raiseAbsent('campaign');
  return { campaign: found.mine && found.status !== 'ended' ? found : null, error: null };
}
