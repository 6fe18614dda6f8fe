import type { ApiResult } from '../api/apiResult.ts';
import { failureReason, failureStatus, memberOf } from './failure.ts';

/** The answer of the channels that never throw and keep the answer's headers. */
export type ChannelResult<Body> = ChannelSuccess<Body> | ChannelRefusal;

export interface ChannelSuccess<Body> {
  ok: true;
  body: Body;
  link: string | null;
  etag: string | null;
}

export interface ChannelRefusal {
  ok: false;
  /** Null when nothing answered. */
  status: number | null;
  reason: string | null;
  /** What the refusal is about, as the service names it. */
  subjects: string[];
  /** Seconds to wait before another try. */
  retryAfter: number | null;
}

export const NETWORK_FAILURE: Readonly<ChannelRefusal> = {
  ok: false,
  status: null,
  reason: null,
  subjects: [],
  retryAfter: null,
};

export function toChannelResult<Body>({ err, res, headers }: ApiResult<Body>): ChannelResult<Body> {
  if (!err)
    return { ok: true, body: res, link: headers?.link ?? null, etag: headers?.etag ?? null };
  if (err.kind === 'network') return NETWORK_FAILURE;
  const subjects = memberOf(err.details, 'subjects');
  return {
    ok: false,
    status: failureStatus(err),
    reason: failureReason(err) ?? null,
    subjects: Array.isArray(subjects) ? subjects.filter((one) => typeof one === 'string') : [],
    retryAfter: err.retryAfterSeconds ?? null,
  };
}
