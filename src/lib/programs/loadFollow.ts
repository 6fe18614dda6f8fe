import type { LoadEvent } from '@sveltejs/kit';
import type { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { settleChannel } from '#lib/bridge/failures/settleChannel.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depFollow } from '#lib/core/loadKeys.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import type { FollowView } from './records.ts';

export interface FollowData {
  view: FollowView | null;
  failure: BridgeError | null;
}

export async function loadFollow(
  { fetch, depends }: Pick<LoadEvent, 'fetch' | 'depends'>,
  shareId: string,
): Promise<FollowData> {
  depends(depFollow(shareId));
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { view: null, failure: null };
  const { data: view, failure } = await settleChannel(
    bridge.invoke('programFollow:get', { shareId }),
  );
  if (failure) raiseLoadFailure('follow', failure);
  return { view, failure };
}
