import type { Invoke, InvokeOptions } from '../access/bridge.ts';
import type { TokenStore } from '../api/tokenStore.ts';
import type { WebApiClient } from '../api/webApiClient.ts';
import type { ChannelTypes } from './route.ts';

/** What the bridge of a page hands to a channel that the page answers itself. */
export interface PageTools extends InvokeOptions {
  client: WebApiClient;
  tokens: TokenStore;
  /** The bridge's own, for the parts of the work that other channels do. */
  invoke: Invoke;
}

/** A channel that takes more than one request, so that the page answers it itself. */
export interface PageChannel<Payload = unknown, Result = unknown> extends ChannelTypes<
  Payload,
  Result
> {
  answer(payload: Payload, tools: PageTools): Promise<Result>;
}

/**
 * Declares such a channel, as `route` does for one request. The answer's type has to be written down:
 * what `invoke` gives is known only once the types of all channels are.
 */
export function pageChannel<Payload, Result>(
  answer: PageChannel<Payload, Result>['answer'],
): PageChannel<Payload, Result> {
  return { answer };
}
