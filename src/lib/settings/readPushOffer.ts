import type { PushDevice } from '#lib/agenda/channels.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { settleChannel } from '#lib/bridge/failures/settleChannel.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';

/** What `PushReminders` needs; empty where this service sends no pushes. */
export interface PushOffer {
  /** The service's public key for Web Push. */
  pushKey: string | null;
  pushDevices: PushDevice[];
}

export async function readPushOffer(bridge: RouteBridge): Promise<PushOffer> {
  const [pushKey, pushDevices] = await Promise.all([
    isChannelAvailable('push:key')
      ? settleChannel(bridge.invoke('push:key')).then(({ data }) => data?.publicKey ?? null)
      : null,
    isChannelAvailable('push:devices')
      ? settleChannel(bridge.invoke('push:devices')).then(({ data }) => data ?? [])
      : [],
  ]);
  return { pushKey, pushDevices };
}
