/** Why the service refuses to start a run. */
export const RUN_REFUSAL_CAUSES = [
  'model_not_allowed',
  'no_backend_in_residency',
  'unknown_instance',
  'speech_did_not_end',
  'continuation_not_supported',
  'context_too_large',
] as const;

/** How a run ended whose computer went away. */
export const DEVICE_CAUSES = [
  'device_never_returned',
  'lease_expired',
  'ended_without_answer',
] as const;

/** Every cause of a failed run. */
export const RUN_FAILURE_CAUSES = [
  'provider_rate_limited',
  'memory_cap_exceeded',
  'killed',
  'egress_lost',
  'thread_store_unavailable',
  'conversation_unavailable',
  'backend_refused',
  'live_restart_refused',
  'thread_history_refused',
  'died_in_acting_call',
  ...RUN_REFUSAL_CAUSES,
  ...DEVICE_CAUSES,
] as const;

export type RunCause = (typeof RUN_FAILURE_CAUSES)[number];

/** Marks a run that was tried again. */
export const RETRIED = 'retried';

const known: ReadonlySet<unknown> = new Set(RUN_FAILURE_CAUSES);

export function isRunCause(value: unknown): value is RunCause {
  return known.has(value);
}
