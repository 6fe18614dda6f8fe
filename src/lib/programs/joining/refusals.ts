import { failureMessageKey, failureReason } from '#lib/bridge/failures/failure.ts';
import { JOIN_REFUSALS, type JoinRefusal } from '../records.ts';

/** Why a link opens nothing; "failed" where it may the next time. */
export const joinRefusalOf = (failure: unknown): JoinRefusal | 'failed' =>
  JOIN_REFUSALS.find((refusal) => refusal === failureReason(failure)) ?? 'failed';

/** The text that says why an answer to an invitation was not taken. */
export function answerRefusalKey(failure: unknown) {
  const refusal = joinRefusalOf(failure);
  if (refusal !== 'failed') return `programJoin.refusal.${refusal}` as const;
  return failureReason(failure) === 'goal_cap'
    ? 'personalGoals.new.full'
    : failureMessageKey(failure);
}
