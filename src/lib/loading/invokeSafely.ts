import type { Bridge, ResultOfChannel } from '#lib/bridge/access/bridge.ts';
import { NETWORK_FAILURE, type ChannelRefusal } from '#lib/bridge/failures/channelResult.ts';

/** Calls a channel that answers a `ChannelResult`; a call that throws counts as no answer. */
export async function invokeSafely<Channel extends string>(
  bridge: Pick<Bridge, 'invoke'>,
  ...call: Parameters<typeof bridge.invoke<Channel>>
): Promise<ResultOfChannel<Channel> | ChannelRefusal> {
  try {
    return await bridge.invoke<Channel>(...call);
  } catch {
    return NETWORK_FAILURE;
  }
}
