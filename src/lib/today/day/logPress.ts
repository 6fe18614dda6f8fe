import type { GoalTrack, TrackProgress } from '@dovrane/engines/goals/records.ts';
import type { Bridge } from '#lib/bridge/access/bridge.ts';

interface Pressed {
  entryId: string;
  /** False when the press was counted already: its first answer was lost, or it was made on another device too. */
  created: boolean;
  progress: TrackProgress;
}

export const doneToday = (progress: TrackProgress | null): number =>
  progress?.method === 'habit' ? progress.today.done : 0;

/**
 * Counts a habit once more. Each time of a day has a name, so that no press counts twice. Names that others have taken are passed
 * over: with so many done, one of the next ones is free. Null when it did not go through.
 */
export async function logPress(
  bridge: Pick<Bridge, 'invoke'>,
  { id: trackId, progress }: Pick<GoalTrack, 'id' | 'progress'>,
  day: string,
): Promise<Pressed | null> {
  const known = doneToday(progress);
  try {
    for (let time = known; time <= 2 * known; time += 1) {
      const answer = await bridge.invoke('goalTracks:log', {
        trackId,
        occurredAt: day,
        measures: {},
        clientKey: `${trackId}:${day}:${time}`,
      });
      if (!answer.ok) return null;
      const { entry, created, progress: now } = answer.data;
      if (created || doneToday(now) > known) return { entryId: entry.id, created, progress: now };
    }
  } catch {
    // As when it is refused.
  }
  return null;
}
