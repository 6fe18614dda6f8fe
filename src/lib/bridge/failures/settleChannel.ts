import { BridgeError } from './bridgeError.ts';
import { failureOf } from './failure.ts';

export type Settled<Data> = { data: Data; failure: null } | { data: null; failure: BridgeError };

/** Waits for a channel call and never rejects: either `data` or `failure` is there. */
export async function settleChannel<Data>(call: Promise<Data>): Promise<Settled<Data>> {
  try {
    return { data: await call, failure: null };
  } catch (cause) {
    return {
      data: null,
      failure: cause instanceof BridgeError ? cause : new BridgeError(failureOf(cause)),
    };
  }
}
