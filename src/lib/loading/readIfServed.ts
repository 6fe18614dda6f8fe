import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { settleLoad, type SettledLoad } from './settledLoad.ts';

/** Reads something that a page can do without; null where this service has no such channel. */
export async function readIfServed<Answer>(
  bridge: RouteBridge | null,
  channel: string,
  read: (bridge: RouteBridge) => Promise<Answer>,
): Promise<SettledLoad<Answer> | null> {
  return bridge && isChannelAvailable(channel) ? settleLoad(read(bridge)) : null;
}
