import type { Failure } from './bridgeError.ts';

/** The answer of a channel that never throws. */
export type BridgeEnvelope<Data> = { ok: true; data: Data } | { ok: false; error: Failure };

/** The failure as an enveloped channel answers it: without what only the API client knows. */
export function envelopeError({ kind, message, details, retryAfterSeconds }: Failure): Failure {
  return {
    kind,
    message,
    ...(details !== undefined && { details }),
    ...(retryAfterSeconds !== undefined && { retryAfterSeconds }),
  };
}

/** What the wrappers around channels answer: like an API result, without what only HTTP has. */
export type ReadResult<Data> = { res: Data; err?: undefined } | { err: Failure; res?: undefined };

export function fromEnvelope<Data>(envelope: BridgeEnvelope<Data>): ReadResult<Data> {
  return envelope.ok ? { res: envelope.data } : { err: envelope.error };
}

/** The answer of the same wrappers on a page without a bridge. */
export function noBridgeResult(): ReadResult<never> {
  return { err: { kind: 'no_bridge', message: '' } };
}
