import type { GoalTrack, TrackItem } from '@dovrane/engines/goals/records.ts';

/** Told to whoever holds the goals of the page. */
export interface TrackHandlers {
  /** One was made or changed. */
  onTrack: (track: GoalTrack) => void;
  /** Items that were added or changed, as they are stored now. */
  onItemsChanged: (trackId: string, items: readonly TrackItem[]) => void;
  onItemRemoved: (trackId: string, itemId: string) => void;
}
