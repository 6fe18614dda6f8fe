import { isDesktop } from '#lib/core/platform.ts';
import type { HostChannels } from '../access/hostChannels.ts';

/**
 * Where a channel is served: "api" is a call of the service and works everywhere, "both" is answered
 * by the page itself or by the desktop shell, "local-state" is kept by the host.
 */
export type ChannelClass = 'api' | 'both' | 'local-state' | 'web-only' | 'desktop-only';

/** The class of each channel, as its type allows: with a row it is a call of the service. */
export type ClassesOf<Channels extends object> = {
  readonly [Name in keyof Channels & string]: Channels[Name] extends { address: string }
    ? 'api'
    : Channels[Name] extends { answer: unknown }
      ? 'both' | 'web-only'
      : 'local-state' | 'desktop-only';
};

const host: ClassesOf<HostChannels> = {
  'cloud-session:status': 'local-state',
  'config:get': 'local-state',
  'config:set': 'local-state',
  'system:locale': 'local-state',
  'shell:open-url': 'desktop-only',
  'file:uploadFromPaths': 'desktop-only',
  'api:request': 'desktop-only',
  'api:cancel': 'desktop-only',
  'image:cancel': 'desktop-only',
  'sync:lostEdits': 'desktop-only',
  'sync:letGoLostEdit': 'desktop-only',
  'sync:takeBackLostEdit': 'desktop-only',
};

/**
 * The channels that exist: those of the host, and what the areas hand in. Pages ask
 * `isChannelAvailable` before they use one of another build.
 */
export const CHANNEL_CLASSES: Record<string, ChannelClass> = { ...host };

/** Undefined for a channel that nobody lists. */
export function channelClass(channel: string): ChannelClass | undefined {
  return Object.hasOwn(CHANNEL_CLASSES, channel) ? CHANNEL_CLASSES[channel] : undefined;
}

/** Whether a call of the channel is answered on this build. */
export function isChannelAvailable(channel: string): boolean {
  switch (channelClass(channel)) {
    case undefined:
      return false;
    case 'web-only':
      return !isDesktop;
    case 'desktop-only':
      return isDesktop;
    default:
      return true;
  }
}
