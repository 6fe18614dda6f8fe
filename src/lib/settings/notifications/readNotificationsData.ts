import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { NotificationPrefs, PushDevice } from '#lib/agenda/channels.ts';
import { settleChannel } from '#lib/bridge/failures/settleChannel.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';

export interface NotificationsData {
  prefs: NotificationPrefs | null;
  /** The service's public key for Web Push. */
  pushKey: string | null;
  pushDevices: PushDevice[];
  /** Why the preferences could not be read. */
  error: string | null;
}

const EMPTY: Readonly<NotificationsData> = {
  prefs: null,
  pushKey: null,
  pushDevices: [],
  error: null,
};

export async function readNotificationsData(given?: RouteBridge): Promise<NotificationsData> {
  await bridgeReady;
  const bridge = given ?? (hasBridge() ? getBridge() : null);
  if (!bridge) return EMPTY;
  const [prefs, pushKey, pushDevices] = await Promise.all([
    settleChannel(bridge.invoke('notificationPrefs:get')),
    isChannelAvailable('push:key')
      ? settleChannel(bridge.invoke('push:key')).then(({ data }) => data?.publicKey ?? null)
      : null,
    isChannelAvailable('push:devices')
      ? settleChannel(bridge.invoke('push:devices')).then(({ data }) => data ?? [])
      : [],
  ]);
  if (prefs.failure) return { ...EMPTY, error: loadErrorText(prefs.failure) };
  return { prefs: prefs.data, pushKey, pushDevices, error: null };
}
