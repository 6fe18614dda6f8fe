import * as v from 'valibot';

const ENDING_KINDS = [
  'reported',
  'partial',
  'blocked',
  'delivered',
  'unreported',
  'stopped',
  'silent',
] as const;

const ENDING_CAUSES = [
  'time_limit',
  'steps_spent',
  'stopped_early',
  'asked_to_conclude',
  'no_progress',
  'response_anomaly',
  'repeated_failure',
  'same_answer',
  'run_error',
  'person_stopped',
  'turn_ended',
  'deadline',
  'llm_stalled',
  'thread_pod_unavailable',
  'killed',
] as const;

/** A result that is too long for the record stands apart, and the record refers to it. */
const offloadedResult = v.strictObject({
  $offloaded: v.strictObject({
    ref: v.pipe(v.string(), v.nonEmpty()),
    bytes: v.pipe(v.number(), v.integer(), v.minValue(0)),
    sha256: v.string(),
    preview: v.string(),
  }),
});

/** How a run ended, and with what. */
export const runEndingSchema = v.looseObject({
  ending: v.strictObject({
    kind: v.picklist(ENDING_KINDS),
    cause: v.optional(v.picklist(ENDING_CAUSES)),
  }),
  /** Where the result was found. */
  via: v.picklist([
    'final',
    'report',
    'prose',
    'last-words',
    'last-reasoning',
    'runtime',
    'nothing',
  ]),
  result: v.union([v.string(), offloadedResult]),
  /** The agent's own closing words. */
  ownWords: v.optional(v.string()),
});

export type RunEnding = v.InferOutput<typeof runEndingSchema>;

/** Why a run was stopped. */
export const STOP_CAUSES = ['person', 'person_stopped', 'turn_ended', 'deadline'] as const;
export type StopCause = (typeof STOP_CAUSES)[number];

const stopCauseSchema = v.picklist(STOP_CAUSES);
export const stopNoteSchema = v.optional(v.pipe(v.string(), v.maxLength(2000)));

export function isStopCause(value: unknown): value is StopCause {
  return v.is(stopCauseSchema, value);
}
