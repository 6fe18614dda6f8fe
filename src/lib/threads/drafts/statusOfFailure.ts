import { memberOf } from '#lib/bridge/failures/failure.ts';

/** The HTTP status with which each kind of failure is answered. */
const STATUS: ReadonlyMap<unknown, number> = new Map([
  ['validation', 400],
  ['client_too_old', 400],
  ['unauthorized', 401],
  ['sign_in_failed', 401],
  ['payment_required', 402],
  ['forbidden', 403],
  ['not_found', 404],
  ['conflict', 409],
  ['gone', 410],
  ['precondition_failed', 412],
  ['rate_limited', 429],
]);

/** The status that a failure stands for; null when the service never answered. */
export function statusOfFailure(failure: unknown): number | null {
  const kind = memberOf(failure, 'kind');
  if (kind !== 'server') return STATUS.get(kind) ?? null;
  const own = memberOf(failure, 'status') ?? memberOf(memberOf(failure, 'details'), 'status');
  return typeof own === 'number' ? own : null;
}
