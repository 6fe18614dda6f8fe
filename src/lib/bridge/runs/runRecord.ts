import * as v from 'valibot';
import type { HeardRunEvent, RunEnd } from '../access/bridgeEvents.ts';
import { isActiveRunStatus, isSuspendedRunStatus } from '../wire/runStatus.ts';

/** What following a run takes from its record. */
const recordSchema = v.object({
  status: v.string(),
  /** Why a run that could go on does not: its computer sleeps, its account is over a limit. */
  hold: v.fallback(v.nullish(v.record(v.string(), v.unknown()), null), null),
  startedAt: v.fallback(v.nullish(v.string(), null), null),
  endedAt: v.fallback(v.nullish(v.string(), null), null),
  producedEffects: v.fallback(v.array(v.unknown()), []),
});

export type FollowedRecord = v.InferOutput<typeof recordSchema>;

export function readRunRecord(answer: unknown): FollowedRecord | undefined {
  const { success, output } = v.safeParse(recordSchema, answer);
  return success ? output : undefined;
}

export function isFinished(record: FollowedRecord): boolean {
  return !isActiveRunStatus(record.status);
}

export function isParked(record: FollowedRecord): boolean {
  return isSuspendedRunStatus(record.status);
}

export function holdEventOf(runId: string, record: FollowedRecord): HeardRunEvent | undefined {
  return record.hold ? { eventType: 'channel.run_held', runId, payload: record.hold } : undefined;
}

/** The end of a run; its own dates count, and the time that it was followed where it has none. */
export function endOf(record: FollowedRecord, followedSince: number, now: number): RunEnd {
  const own = Date.parse(record.endedAt ?? '') - Date.parse(record.startedAt ?? '');
  return {
    status: record.status,
    producedEffects: record.producedEffects,
    durationMs: Math.max(0, Number.isNaN(own) ? now - followedSince : own),
  };
}

/** The end of a run that this person can no longer read. */
export function withdrawnEnd(followedSince: number, now: number): RunEnd {
  return { status: 'canceled', producedEffects: [], durationMs: Math.max(0, now - followedSince) };
}
