import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import { isReconnectReady, onLive } from '#lib/bridge/live/hub.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';

/** What the person has pinned, for the sidebar: by name, so that each keeps its place. */
export const pinnedArtifacts = createStateSlot<readonly ArtifactRecord[]>('pinned-artifacts', []);

/** The library itself has all of them. */
const MOST_SHOWN = 8;

export function followPinned(): () => void {
  const stops = [
    onLive(['library.changed', 'resync'], () => void refresh()),
    // What could not be read while the service was out of reach is told no second time.
    onLive('live.ready', (event) => isReconnectReady(event) && void refresh()),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

const refresh = coalesce(async () => {
  if (!hasBridge()) return;
  try {
    pinnedArtifacts.set(await readPinned(getBridge()));
  } catch (failure) {
    console.error('[library] the pinned files could not be read', failure);
  }
});

export async function readPinned(bridge: RouteBridge): Promise<readonly ArtifactRecord[]> {
  const wish = { pinnedOnly: true, sort: 'name', dir: 'asc', limit: MOST_SHOWN } as const;
  return (await bridge.invoke('artifact:list', wish)).rows;
}
