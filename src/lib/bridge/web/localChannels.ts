import { CHANNEL_CLASSES, type ChannelClass } from '../channels/classes.ts';

/** Every channel that a bridge may answer locally; pages find the others unavailable. */
export const LOCAL_CHANNELS = {
  get hostState() {
    return channelsOf('local-state');
  },
  get pageWork() {
    return channelsOf('both', 'web-only');
  },
};

/** Throws when a channel is answered that the list of classes does not offer to pages. */
export function checkLocalChannels(answered: readonly string[]): void {
  const listed = new Set([...LOCAL_CHANNELS.hostState, ...LOCAL_CHANNELS.pageWork]);
  const missing = answered.filter((channel) => !listed.has(channel));
  if (missing.length > 0) {
    throw new Error(`LOCAL_CHANNELS is out of date: ${missing.join(', ')}`);
  }
}

function channelsOf(...classes: ChannelClass[]): string[] {
  return Object.entries(CHANNEL_CLASSES)
    .filter(([, channelClass]) => classes.includes(channelClass))
    .map(([channel]) => channel);
}
