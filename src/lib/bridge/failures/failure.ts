import type { Failure } from './bridgeError.ts';

/** Every kind of failure that pages know, with the status that stands for it. */
export const FAILURE_STATUS = {
  network: 502,
  unauthorized: 401,
  sign_in_failed: 401,
  payment_required: 402,
  forbidden: 403,
  not_found: 404,
  gone: 410,
  conflict: 409,
  precondition_failed: 412,
  rate_limited: 429,
  validation: 400,
  server: 502,
  not_configured: 503,
  no_bridge: 503,
  unknown: 502,
} as const;

export type FailureKind = keyof typeof FAILURE_STATUS;
export const FAILURE_KINDS = Object.keys(FAILURE_STATUS).filter(isFailureKind);

/** Acts that no agent and no other host may do in the person's place. */
export const PERSON_ONLY_REFUSALS = [
  'draft-etag-needs-the-person',
  'm365-act-needs-the-person',
  'm365-act-needs-a-dovrane-app',
  'memory-re-pin-needs-the-person',
] as const;

/** Why a run of a thread cannot start here. */
export const RUN_START_REFUSALS = ['thread-runs-on-owner-device', 'device-gone'] as const;

/** Why a file of a thread cannot be read here. */
export const FILE_ACCESS_REASONS = [
  'not-kept-by-the-thread',
  'not-addressable-here',
  'not-pushed-yet',
  'storage-unreachable',
] as const;

export type FileAccessReason = (typeof FILE_ACCESS_REASONS)[number];

/** The value, if it is one of these reasons. */
export function fileAccessReason(value: unknown): FileAccessReason | undefined {
  return FILE_ACCESS_REASONS.find((known) => known === value);
}

/** Whether a later try may help. */
export function isRetryableFileReason(reason: FileAccessReason): boolean {
  return reason === 'not-pushed-yet' || reason === 'storage-unreachable';
}

export const TARGET_FOLDER_NOT_FOUND = 'target_folder_not_found';
/** A text of the request holds more than the service takes. */
export const TEXT_TOO_LONG = 'text_too_long';

/** The kind of any failure, also of one that no channel threw. */
export function failureKind(failure: unknown): FailureKind {
  const kind = memberOf(failure, 'kind');
  return isFailureKind(kind) ? kind : 'unknown';
}

/** The fixed word with which the service says why it refused. */
export function failureReason(failure: unknown): string | undefined {
  const reason = memberOf(memberOf(failure, 'details'), 'reason');
  return typeof reason === 'string' ? reason : undefined;
}

export function failureStatus(failure: unknown): number {
  const told = [memberOf(failure, 'status'), memberOf(memberOf(failure, 'details'), 'status')];
  return told.find(isFailureStatus) ?? FAILURE_STATUS[failureKind(failure)];
}

export function needsThePerson(failure: unknown): boolean {
  return isOneOf(PERSON_ONLY_REFUSALS, failureReason(failure));
}

/** The key of the text that tells a person of the failure. */
export function failureMessageKey(failure: unknown) {
  const reason = failureReason(failure);
  if (isOneOf(FILE_ACCESS_REASONS, reason)) return `chat.threadAsset.${reason}` as const;
  if (isOneOf(RUN_START_REFUSALS, reason)) return `chat.notice.runStartRefusals.${reason}` as const;
  if (reason === TARGET_FOLDER_NOT_FOUND) return 'artifacts.folderGone';
  if (isOneOf(PERSON_ONLY_REFUSALS, reason)) return 'common.signInAgain';
  if (reason === TEXT_TOO_LONG) return 'bridgeError.too_long';
  return `bridgeError.${failureKind(failure)}` as const;
}

/** A problem record (RFC 9457) as the failure that it stands for. */
export function failureFromProblem(problem: { status: number; detail?: string }): Failure {
  const { status, detail } = problem;
  const kind =
    status >= 500 ? 'server' : FAILURE_KINDS.find((kind) => FAILURE_STATUS[kind] === status);
  return { kind: kind ?? 'unknown', message: detail ?? `HTTP ${status}`, details: problem };
}

/** Whatever was thrown, as a failure; not every channel throws the same kind of value. */
export function failureOf(thrown: unknown): Failure {
  const wait = memberOf(thrown, 'retryAfterSeconds');
  return {
    kind: failureKind(thrown),
    message: failureMessage(thrown),
    details: memberOf(thrown, 'details'),
    ...(typeof wait === 'number' && { retryAfterSeconds: wait }),
  };
}

/** What a failure says for a log; empty when it says nothing. */
export function failureMessage(failure: unknown): string {
  const message = typeof failure === 'string' ? failure : memberOf(failure, 'message');
  return typeof message === 'string' ? message : '';
}

function isFailureKind(kind: unknown): kind is FailureKind {
  return typeof kind === 'string' && Object.hasOwn(FAILURE_STATUS, kind);
}

function isFailureStatus(status: unknown): status is number {
  return typeof status === 'number' && status >= 400 && status <= 599;
}

function isOneOf<Word extends string>(
  words: readonly Word[],
  word: string | undefined,
): word is Word {
  return words.some((known) => known === word);
}

export function memberOf(value: unknown, name: string): unknown {
  return typeof value === 'object' && value !== null ? Reflect.get(value, name) : undefined;
}
