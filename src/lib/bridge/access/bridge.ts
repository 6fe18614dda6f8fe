import type { GivenAs, HandedIn, NamesIn } from '#lib/core/handedIn.ts';
import type { PayloadOf, ResultOf } from '../channels/route.ts';
import type { PayloadOfEvent } from './bridgeEvents.ts';
import type { HostChannels } from './hostChannels.ts';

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

/** What a channel takes and answers is what its area says; other channels take and answer anything. */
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

/** The types of all channels: those of the host, and what each area hands in. */
type Channels = HostChannels | HandedIn<'channels'>;

type KnownChannel = NamesIn<Channels>;

type PayloadOfChannel<Channel> = Channel extends KnownChannel
  ? PayloadOf<GivenAs<Channels, Channel>>
  : unknown;

export type ResultOfChannel<Channel> = Channel extends KnownChannel
  ? ResultOf<GivenAs<Channels, Channel>>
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
