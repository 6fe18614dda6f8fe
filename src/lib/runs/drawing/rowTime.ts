import { durationText } from '../sentences/durationText.ts';

/** What was over soon says nothing by its time. */
export const TOLD_FROM_MS = 2_000;

interface Timed {
  timestamp: number;
  startedAt?: number;
  completedAt?: number;
  live?: boolean;
}

/** How long a finished step or call took, as it is written; undefined while it goes on. */
export function rowTime({ timestamp, startedAt, completedAt, live }: Timed): string | undefined {
  if (live || completedAt === undefined) return undefined;
  const took = completedAt - (startedAt || timestamp);
  return took < TOLD_FROM_MS ? undefined : durationText(took);
}
