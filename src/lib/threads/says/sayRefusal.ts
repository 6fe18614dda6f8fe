import { failureKind, type FailureKind } from '#lib/bridge/failures/failure.ts';

type SayRefusal =
  /** The words did not arrive: they start a run instead. */
  | { kind: 'start' }
  /** They go back into the draft; the notice says why, unless the person has to sign in first. */
  | { kind: 'keep'; noticeKey: SayNoticeKey | null };

type SayNoticeKey = 'chat.notice.sayRefused' | 'chat.notice.sayServerError';

const REFUSED: ReadonlySet<FailureKind> = new Set<FailureKind>([
  'forbidden',
  'payment_required',
  'rate_limited',
  'validation',
  'conflict',
  'gone',
  'not_found',
]);

/** What becomes of words whose `agent:say` failed. */
export function sayRefusal(failure: unknown): SayRefusal {
  const kind = failureKind(failure);
  if (kind === 'network') return { kind: 'start' };
  if (kind === 'unauthorized') return { kind: 'keep', noticeKey: null };
  return {
    kind: 'keep',
    noticeKey: REFUSED.has(kind) ? 'chat.notice.sayRefused' : 'chat.notice.sayServerError',
  };
}
