import { parseRetryAfter } from './retryAfter.ts';
import type { ApiFailure, ApiFailureKind } from './apiResult.ts';

const KINDS = new Map<number, ApiFailureKind>([
  [400, 'validation'],
  [401, 'unauthorized'],
  [402, 'payment_required'],
  [403, 'forbidden'],
  [404, 'not_found'],
  [409, 'conflict'],
  [410, 'gone'],
  [412, 'precondition_failed'],
  [413, 'validation'],
  [415, 'validation'],
  [422, 'validation'],
  [426, 'client_too_old'],
  [428, 'precondition_failed'],
  [429, 'rate_limited'],
]);

/** Kinds that share their status with another one; the service names them as the reason. */
const NAMED_KINDS: readonly ApiFailureKind[] = [
  'sign_in_failed',
  'client_too_old',
  'not_configured',
];

/** An answer that is no success. */
export interface HttpRefusal {
  status: number;
  /** The problem record, or whatever else the body held. */
  body: unknown;
  headers: Headers;
}

/** Turns a refusal, or the error of a request that nobody answered, into a failure. */
export function classifyHttpFailure(cause: HttpRefusal | Error): ApiFailure {
  if (cause instanceof Error) {
    // Something answered, though not the service: it would have sent JSON.
    const kind = cause instanceof SyntaxError ? 'server' : 'network';
    return { kind, message: cause.message };
  }
  const { status, body, headers } = cause;
  const problem = isRecord(body) ? body : {};
  const kind =
    NAMED_KINDS.find((kind) => kind === problem['reason']) ?? KINDS.get(status) ?? 'server';
  const wait = parseRetryAfter(headers.get('retry-after'));
  return {
    kind,
    message: typeof problem['detail'] === 'string' ? problem['detail'] : `HTTP ${status}`,
    ...(isRecord(body) && { details: body }),
    ...(wait !== null && { retryAfterSeconds: Math.ceil(wait / 1000) }),
    ...(kind === 'server' && { status }),
  };
}

/** The kind that a status alone stands for; null for a success. */
export function failureKindOfStatus(status: number): ApiFailureKind | null {
  return status === 200 ? null : (KINDS.get(status) ?? 'server');
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
