import type { ProgramSession } from '../../records.ts';

/** First those that run, and of these the newest. */
export const sessionsInOrder = (sessions: readonly ProgramSession[]): ProgramSession[] =>
  sessions.toSorted(
    (one, other) =>
      Number(one.status === 'ended') - Number(other.status === 'ended') ||
      other.startsOn.localeCompare(one.startsOn) ||
      one.title.localeCompare(other.title),
  );
