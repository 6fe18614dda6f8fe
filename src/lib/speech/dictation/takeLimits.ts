import { TAKE_HOLD_MS } from '../capture/rates.ts';
import { TAKE_GRACE_MS } from '../splitTakes.ts';

/**
 * How long a take is, and how much longer it may go on until somebody pauses. With what joins the last
 * one, each is written down at once: it fits the window in which the service listens.
 */
export function takeLimits(windowSeconds: number): { takeMs: number; graceMs: number } {
  const windowMs = windowSeconds * 1000;
  const takeMs = Math.max(windowMs - TAKE_GRACE_MS - TAKE_HOLD_MS, windowMs / 2);
  return { takeMs, graceMs: windowMs - takeMs - TAKE_HOLD_MS };
}
