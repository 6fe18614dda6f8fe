import type { ApiResult } from '../api/apiResult.ts';
import type { Profile } from '../channels/profileSchema.ts';
import type { PayloadOf, ResultOf } from '../channels/route.ts';
import type { RouteTable } from '../channels/routeTable.ts';
import type { PayloadOfEvent } from './bridgeEvents.ts';
import type { CloudSession } from './cloudSession.ts';
import type { TunnelledRequest } from './tunnel.ts';

/** The one road to data and to the host: the window's `dovrane`. */
export interface Bridge {
  /** Rejects with a `BridgeError` when the call is refused or fails. */
  invoke: Invoke;
  /** Gives the unsubscribe. */
  on<Event extends string>(
    event: Event,
    callback: (payload: PayloadOfEvent<Event>) => void,
  ): () => void;
  once<Event extends string>(
    event: Event,
    callback: (payload: PayloadOfEvent<Event>) => void,
  ): void;
  /** "web", or the name of the operating system under the desktop shell. */
  readonly platform: string;
  /** The path of a dropped or picked file on the host's disk; empty in a browser. */
  getPathForFile(file: File): string;
}

export interface InvokeOptions {
  signal?: AbortSignal;
}

/** What a channel takes and answers follows from its row; other channels take and answer anything. */
export type Invoke = <Channel extends KnownChannel | (string & {})>(
  channel: Channel,
  ...input: Input<Channel>
) => Promise<ResultOfChannel<Channel>>;

/** A call as those who answer it see it. */
export type AnswerCall = (
  channel: string,
  payload: unknown,
  options?: InvokeOptions,
) => Promise<unknown>;

/** Gives a function that answers any channel the types that callers see. */
export function typedInvoke(answer: AnswerCall): Invoke {
  function invoke<Channel extends string>(
    channel: Channel,
    ...input: Input<Channel>
  ): Promise<ResultOfChannel<Channel>>;
  function invoke(channel: string, payload?: unknown, options?: InvokeOptions): Promise<unknown> {
    return answer(channel, payload, options);
  }
  return invoke;
}

/** The channels that the host answers itself, without a row in the table. */
interface HostChannels {
  'api:request': { payload: TunnelledRequest; result: ApiResult<unknown> };
  'api:cancel': { payload: { requestId: string }; result: void };
  'cloud-session:status': { payload: object; result: CloudSession };
  /** The device's language, as a language tag. */
  'system:locale': { payload: object; result: string };
  /** The settings of this device. */
  'config:get': { payload: object; result: Record<string, unknown> };
  /** Changes the given settings and keeps the others. */
  'config:set': { payload: Record<string, unknown>; result: void };
  /** Changes the given members of the person's profile; `profile:get` is a call of the service. */
  'profile:set': { payload: Partial<Profile>; result: void };
}

type KnownChannel = keyof RouteTable | keyof HostChannels;

type PayloadOfChannel<Channel> = Channel extends keyof RouteTable
  ? PayloadOf<RouteTable[Channel]>
  : Channel extends keyof HostChannels
    ? HostChannels[Channel]['payload']
    : unknown;

export type ResultOfChannel<Channel> = Channel extends keyof RouteTable
  ? ResultOf<RouteTable[Channel]>
  : Channel extends keyof HostChannels
    ? HostChannels[Channel]['result']
    : unknown;

/** A payload may be left out when none of its members is needed. */
type Input<Channel> =
  object extends PayloadOfChannel<Channel>
    ? [payload?: PayloadOfChannel<Channel>, options?: InvokeOptions]
    : [payload: PayloadOfChannel<Channel>, options?: InvokeOptions];

declare global {
  interface Window {
    dovrane?: Bridge;
  }
}
