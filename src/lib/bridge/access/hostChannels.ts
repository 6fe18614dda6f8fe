import type { ApiResult } from '../api/apiResult.ts';
import type { MessageAttachment } from '../channels/messageAttachment.ts';
import type { ChannelTypes } from '../channels/route.ts';
import type { CloudSession } from './cloudSession.ts';
import type { TunnelledRequest } from './tunnel.ts';

/** The channels that the host of the page answers itself, whatever areas there are. */
export interface HostChannels {
  'cloud-session:status': ChannelTypes<object, CloudSession>;
  /** The settings of this device. */
  'config:get': ChannelTypes<object, Record<string, unknown>>;
  /** Changes the given settings and keeps the others. */
  'config:set': ChannelTypes<Record<string, unknown>, void>;
  /** The device's language, as a language tag. */
  'system:locale': ChannelTypes<object, string>;
  /** Opens an address in the app that the computer has for it. */
  'shell:open-url': ChannelTypes<{ url: string }, unknown>;
  /** Uploads what lies at these places of the person's disk. */
  'file:uploadFromPaths': ChannelTypes<FromDisk, MessageAttachment[]>;
  'api:request': ChannelTypes<TunnelledRequest, ApiResult<unknown>>;
  'api:cancel': ChannelTypes<Named, void>;
  'image:cancel': ChannelTypes<Named, void>;
  /** What the desktop could not store at the service, and has kept aside. */
  'sync:lostEdits': ChannelTypes<object, unknown>;
  'sync:letGoLostEdit': ChannelTypes<OfLostEdit, unknown>;
  'sync:takeBackLostEdit': ChannelTypes<OfLostEdit, unknown>;
}

interface FromDisk {
  threadId: string;
  projectId: string | null;
  filePaths: string[];
}

interface Named {
  requestId: string;
}

interface OfLostEdit {
  domain: string;
  localId: string;
}
