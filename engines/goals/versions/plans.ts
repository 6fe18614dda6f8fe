import type { TrackItem } from '../records.ts';
import type { LaidOutGoal, LaidOutItem, LaidOutTrack } from './layOut.ts';

// A version of a programme, and what a person has made of one.

/** The cards that a version hands out under a key. */
export interface VersionDeck {
  id: string;
  name: string;
  /** What each says, by the card that it was copied from. */
  cards: ReadonlyMap<string, string>;
}

export interface VersionItem extends LaidOutItem {
  deck?: VersionDeck;
}
export interface VersionTrack extends Omit<LaidOutTrack, 'items'> {
  items: VersionItem[];
}

/** Laid out from the day on which the person began. */
export interface VersionPlan {
  goal: LaidOutGoal;
  tracks: VersionTrack[];
}

export interface HeldItem {
  /** Null before it is stored. */
  id: string | null;
  /** Null of what the person added. */
  key: string | null;
  label?: string;
  deckId?: string;
  planned: TrackItem['planned'];
  /** A version has dropped it, and something was logged for it. */
  hidden: boolean;
  isLogged: boolean;
}

export interface HeldTrack extends Omit<LaidOutTrack, 'key' | 'items'> {
  id: string | null;
  key: string | null;
  items: HeldItem[];
  isLogged: boolean;
}

/** The plan that somebody follows, with all that they have changed in it. */
export interface HeldPlan {
  goal: LaidOutGoal;
  tracks: HeldTrack[];
  /** Keys of tracks that the person took out, when they took earlier versions. */
  removed: string[];
}

/** Members in any order, and one that is undefined as one that is missing. */
export const isSame = (one: unknown, other: unknown): boolean => textOf(one) === textOf(other);

const textOf = (value: unknown): string | undefined =>
  JSON.stringify(value, (_name, member: unknown) =>
    typeof member === 'object' && member !== null && !Array.isArray(member)
      ? Object.fromEntries(
          Object.entries(member).toSorted(([one], [other]) => (one < other ? -1 : 1)),
        )
      : member,
  );

/** What was logged for a track of another kind, or in another unit, cannot go on in this one. */
export const isOfKind = (held: HeldTrack, { key, method, settings }: VersionTrack): boolean =>
  held.key === key && held.method === method && held.settings['unit'] === settings['unit'];

/** Whether the person has made something else of a track than the version has. Nothing records it: it is seen. */
export function isAdjusted(held: HeldTrack, track: VersionTrack): boolean {
  const shown = held.items.filter(({ hidden }) => !hidden);
  return (
    !isSame(headOf(held), headOf(track)) ||
    shown.length !== track.items.length ||
    track.items.some((item) => {
      const own = shown.find(({ key }) => key === item.key);
      return !own || isItemAdjusted(own, item);
    })
  );
}

export const isItemAdjusted = (held: HeldItem, { label, planned, deck }: VersionItem): boolean =>
  !isSame([held.label, held.planned, held.deckId], [label, planned, deck?.id]);

/** What a track says beside its items. */
export type TrackHead = Pick<LaidOutTrack, 'name' | 'method' | 'settings' | 'target'>;

export const headOf = ({
  name,
  method,
  settings,
  target,
}: VersionTrack | HeldTrack): TrackHead => ({
  name,
  method,
  settings,
  ...(target && { target }),
});
