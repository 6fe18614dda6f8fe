import type { ProgramEnrolment } from '../records.ts';

/** The same programme in another session, which the person has or is invited to. The newest comes first in the list. */
export const otherEnrolment = (
  all: readonly ProgramEnrolment[],
  { id, program }: ProgramEnrolment,
): ProgramEnrolment | null =>
  all.find(
    (one) =>
      one.id !== id &&
      one.program.id === program.id &&
      (one.status === 'invited' || one.status === 'active'),
  ) ?? null;
