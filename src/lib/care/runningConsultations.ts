import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';

/** A consultation whose timer is running. */
export interface RunningConsultation {
  consultationId: string;
  patientId: string;
  patientName: string;
  /** An ISO date-time. */
  startedAt: string;
  /** Those that were counted before it was started this time. */
  seconds: number;
}

export const runningConsultations = createStateSlot<RunningConsultation[]>(
  'running-consultations',
  [],
);
