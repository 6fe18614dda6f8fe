import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { NotificationPrefs } from '#lib/agenda/channels.ts';
import { settleChannel } from '#lib/bridge/failures/settleChannel.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { readPushOffer, type PushOffer } from '../readPushOffer.ts';

export interface NotificationsData extends PushOffer {
  prefs: NotificationPrefs | null;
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
  const [prefs, push] = await Promise.all([
    settleChannel(bridge.invoke('notificationPrefs:get')),
    readPushOffer(bridge),
  ]);
  if (prefs.failure) return { ...EMPTY, error: loadErrorText(prefs.failure) };
  return { prefs: prefs.data, ...push, error: null };
}
