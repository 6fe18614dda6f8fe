import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';

/** Whether the person has sites. */
export const hasSitesStore = createStateSlot('has-sites', false);

/** Asks whether the person has sites; null on a build that serves none. */
export async function probeHasSites(bridge: RouteBridge): Promise<boolean | null> {
  if (!isChannelAvailable('sites:list')) return null;
  const sites = await bridge.invoke('sites:list', { limit: 1 });
  return Array.isArray(sites) && sites.length > 0;
}
