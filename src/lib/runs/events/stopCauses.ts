/*
 * Lists the causes for which a run may be stopped; the type, the schema and the guard all come
 * from that one list.
 */
import * as v from 'valibot';

/** Why a run was stopped. */
export const STOP_CAUSES = ['person', 'person_stopped', 'turn_ended', 'deadline'] as const;
export type StopCause = (typeof STOP_CAUSES)[number];

const stopCauseSchema = v.picklist(STOP_CAUSES);
export const stopNoteSchema = v.optional(v.pipe(v.string(), v.maxLength(2000)));

export function isStopCause(value: unknown): value is StopCause {
  return v.is(stopCauseSchema, value);
}
