import * as v from 'valibot';
import {
  M365_REFUSAL_REASONS,
  type M365KeptReason,
  type M365RefusalReason,
} from '#lib/m365/channels.ts';
import { refuse, type Refusal } from '../../common/refusal.ts';

/** Why the other side did not do something, in our own words. */
export interface Refused {
  ok: false;
  reason: RefusedReason;
  retryAfterSeconds?: number;
}

type RefusedReason =
  | M365RefusalReason
  | M365KeptReason
  | 'cursor_gone'
  | 'name_taken'
  | 'name_invalid'
  | 'mail_refused'
  | 'not_a_file'
  | 'not_a_document_type'
  | 'storage_quota_exceeded';

export const refusedFor = (reason: RefusedReason, retryAfterSeconds?: number): Refused => ({
  ok: false,
  reason,
  ...(retryAfterSeconds !== undefined && { retryAfterSeconds }),
});

/** Never 401: that is about the person's session with this service. */
const STATUS: Readonly<Record<RefusedReason, Refusal['status']>> = {
  reconnect: 409,
  not_connected: 409,
  reauthorize: 409,
  unconfigured: 409,
  throttled: 429,
  unavailable: 502,
  forbidden: 403,
  retained: 403,
  organization_forbids_service: 403,
  organization_tenant_only: 403,
  not_found: 404,
  cursor_gone: 410,
  changed: 412,
  locked: 409,
  name_taken: 409,
  name_invalid: 400,
  mail_refused: 400,
  not_a_file: 400,
  not_a_document_type: 400,
  storage_quota_exceeded: 409,
};

export function toRefusal({ reason, retryAfterSeconds }: Refused): Refusal {
  return refuse(STATUS[reason], `Microsoft: ${reason}.`, {
    reason,
    ...(retryAfterSeconds !== undefined && { retryAfterSeconds }),
  });
}

/** For those who are told of the connection and the other side alone. */
export function generalReason({ reason }: Refused): M365RefusalReason {
  return M365_REFUSAL_REASONS.find((known) => known === reason) ?? 'unavailable';
}

const errorSchema = v.object({
  error: v.object({
    code: v.fallback(v.string(), ''),
    innerError: v.optional(v.object({ code: v.fallback(v.string(), '') })),
  }),
});

/** An answer of the file API, or a part of a batch. */
export interface GraphAnswer {
  status: number;
  /** The header `Retry-After`. */
  retryAfter: string | undefined;
  body: unknown;
}

/** Undefined for a success. */
export function refusedBy({ status, retryAfter, body }: GraphAnswer): Refused | undefined {
  if (status < 400) return undefined;
  const seconds = Number(retryAfter);
  const wait = retryAfter !== undefined && seconds > 0 ? Math.ceil(seconds) : undefined;
  const read = v.safeParse(errorSchema, body);
  const { code = '', innerError } = read.success ? read.output.error : {};
  const said = `${code} ${innerError?.code ?? ''}`;
  if (status === 429 || (status === 503 && wait !== undefined)) {
    return refusedFor('throttled', wait ?? USUAL_WAIT_S);
  }
  if (status === 403)
    return refusedFor(/retain|retention|hold/i.test(said) ? 'retained' : 'forbidden');
  if (status === 400) {
    // What is said of mails has codes of its own, such as "ErrorInvalidRecipients".
    if (/^Error[A-Z]/.test(code)) return refusedFor('mail_refused');
    return refusedFor(/invalidName/i.test(said) ? 'name_invalid' : 'unavailable');
  }
  return refusedFor(REASONS.get(status) ?? 'unavailable');
}

/** When it asks us to wait and does not say for how long. */
const USUAL_WAIT_S = 10;

const REASONS = new Map<number, RefusedReason>([
  [401, 'reconnect'],
  [404, 'not_found'],
  [409, 'name_taken'],
  [410, 'cursor_gone'],
  [412, 'changed'],
  [413, 'mail_refused'],
  [423, 'locked'],
  [507, 'storage_quota_exceeded'],
]);
