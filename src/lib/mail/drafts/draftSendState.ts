import { SEND_FAILURES, type SendFailure } from '../records.ts';

export type DraftPayload = Readonly<Record<string, unknown>>;

/** How far a mail is that somebody wrote. */
export type DraftSendState =
  | { kind: 'sent'; at: string }
  | { kind: 'held'; secondsLeft: number }
  | { kind: 'leaving' }
  | { kind: 'draft'; failure: SendFailure | null };

export const SEND_FAILURE_KEYS = {
  refused: 'activity.draftSendRefused',
  interrupted: 'activity.draftSendInterrupted',
  unavailable: 'activity.draftSendUnavailable',
} as const satisfies Record<SendFailure, string>;

/** `deadline` is when it leaves by the clock that `now` is of; without one, it stands in the payload. */
export function draftSendState(
  { sentAt, scheduledSendAt, sendFailure }: DraftPayload,
  now: number,
  deadline: number | null = null,
): DraftSendState {
  if (isFilled(sentAt)) return { kind: 'sent', at: sentAt };
  if (isFilled(scheduledSendAt)) {
    const secondsLeft = Math.ceil(((deadline ?? Date.parse(scheduledSendAt)) - now) / 1000);
    return secondsLeft > 0 ? { kind: 'held', secondsLeft } : { kind: 'leaving' };
  }
  const failure = SEND_FAILURES.find((known) => known === sendFailure) ?? null;
  return { kind: 'draft', failure };
}

const isFilled = (value: unknown): value is string => typeof value === 'string' && value !== '';

const LEAVING_POLL_MS = 2_000;
const LEAVING_POLL_SPAN_MS = 30_000;

/** How long to wait before looking again whether the mail has left; `count` is how often somebody has looked. */
export const leavingPollDelay = (
  { kind }: Pick<DraftSendState, 'kind'>,
  count: number,
): number | undefined =>
  kind === 'leaving' && count * LEAVING_POLL_MS < LEAVING_POLL_SPAN_MS
    ? LEAVING_POLL_MS
    : undefined;
