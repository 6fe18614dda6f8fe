import type { ApiFailure } from './apiResult.ts';

export const API_MAX_ATTEMPTS = 3;
export const API_BACKOFF_BASE_MS = 250;
export const API_BACKOFF_CAP_MS = 4000;

/** A request that failed, as far as the decision to send it again needs it. */
export interface FailedRequest {
  method: string;
  /** Carries `If-Match` or `If-None-Match`. */
  conditional: boolean;
  failure: ApiFailure;
  /** How often it was sent again already. */
  repeats: number;
}

/**
 * How long to wait before a failed request is sent again, or null when it must not be.
 *
 * A refusal that asks for a wait was not carried out, so any request may follow it. After a lost
 * answer nobody knows whether the request was carried out: a second POST could start a second
 * agent, and a second conditional write would meet the person's own first one as a conflict.
 */
export function waitBeforeRepeat(
  { method, conditional, failure, repeats }: FailedRequest,
  random = Math.random,
): number | null {
  const backoff = backoffDelay(repeats, random);
  const status = failure.kind === 'server' ? failure.status : undefined;
  const asked = failure.retryAfterSeconds;
  if (failure.kind === 'rate_limited' || (status === 503 && asked !== undefined)) {
    const wait = (asked ?? 0) * 1000;
    // Callers wait a longer time themselves, and can say so meanwhile.
    return wait > API_BACKOFF_CAP_MS ? null : Math.max(wait, backoff);
  }
  const lost = failure.kind === 'network' || status === 502 || status === 503 || status === 504;
  const harmless = ['GET', 'PUT', 'DELETE'].includes(method) && !conditional;
  return lost && harmless ? backoff : null;
}

/** Doubles with every repeat up to the cap, with up to 30 % of chance either way. */
function backoffDelay(repeats: number, random = Math.random): number {
  const delay = Math.min(API_BACKOFF_BASE_MS * 2 ** repeats, API_BACKOFF_CAP_MS);
  return Math.max(0, Math.round(delay + delay * 0.3 * (random() * 2 - 1)));
}
