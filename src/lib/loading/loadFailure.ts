import {
  failureKind,
  failureMessage,
  failureMessageKey,
  memberOf,
  type FailureKind,
} from '#lib/bridge/failures/failure.ts';
import { translate } from '#lib/core/translate.svelte.ts';

/** Why a load failed, as far as pages care. */
export interface LoadFailure {
  kind: FailureKind;
  /** How long the service asked to wait. */
  retryAfterSeconds: number | null;
}

/** Reads whatever a load threw. */
export function loadFailureOf(failure: unknown): LoadFailure {
  return { kind: failureKind(failure), retryAfterSeconds: retrySecondsOf(failure) };
}

/** Whole seconds, rounded up; null when the service named no wait. */
export function retrySecondsOf(failure: unknown): number | null {
  const wait =
    memberOf(failure, 'retryAfterSeconds') ??
    memberOf(memberOf(failure, 'details'), 'retryAfterSeconds');
  return typeof wait === 'number' && Number.isFinite(wait) && wait >= 0 ? Math.ceil(wait) : null;
}

/** Reads the status of a `ChannelResult`; nothing at all means that nobody answered. */
export function loadFailureOfStatus(
  answer?: { status: number; retryAfter?: number | null } | null,
): LoadFailure | null {
  if (!answer) return { kind: 'network', retryAfterSeconds: null };
  const { status, retryAfter = null } = answer;
  if (status < 400) return null;
  if (status === 404) return { kind: 'not_found', retryAfterSeconds: null };
  if (status === 403) return { kind: 'forbidden', retryAfterSeconds: null };
  if (status === 429) return { kind: 'rate_limited', retryAfterSeconds: retryAfter };
  if (status >= 500) return { kind: 'server', retryAfterSeconds: retryAfter };
  return { kind: 'unknown', retryAfterSeconds: null };
}

/** What a page says in place of data that it could not load. */
export function loadErrorText(failure: unknown): string {
  const kind = failureKind(failure);
  if (kind === 'rate_limited') return translate('artifactPage.rateLimited');
  if (kind === 'server') return translate('common.loadFailed');
  // What a known failure says itself is written for logs.
  if (kind !== 'unknown') return translate(failureMessageKey(failure));
  const message = failureMessage(failure);
  return message.trim() === '' ? translate('common.loadFailed') : message;
}

/** A line inside a page that is shown all the same. */
export interface LoadFailureNotice {
  tone: 'neutral' | 'bad';
  lineKey: string;
  /** Empty when the line says everything. */
  bodyKey: string;
  bodyParams?: { seconds: number };
  action?: { href: string; labelKey: string };
}

export function loadFailureNotice(
  failure: LoadFailure | null | undefined,
  retryHref: string,
  unreadableKey: string,
): LoadFailureNotice {
  if (failure?.kind !== 'rate_limited') return { tone: 'bad', lineKey: unreadableKey, bodyKey: '' };
  const seconds = failure.retryAfterSeconds ?? 0;
  return {
    tone: 'neutral',
    lineKey: 'errorPage.rateLimitedTitle',
    ...(seconds > 0
      ? { bodyKey: 'errorPage.rateLimitedBodyWithWait', bodyParams: { seconds } }
      : { bodyKey: 'errorPage.rateLimitedBody' }),
    action: { href: retryHref, labelKey: 'errorPage.retry' },
  };
}
