import { mergeGoal } from './mergeGoal.ts';
import {
  isOfKind,
  type HeldItem,
  type HeldPlan,
  type HeldTrack,
  type VersionItem,
  type VersionPlan,
  type VersionTrack,
} from './plans.ts';

/**
 * The plan of somebody who follows one version and takes another. Nothing that was logged is lost: what the new version drops stays as
 * the person's own track, or as a hidden step, and keeps its key, since a later version can bring it back.
 */
export function takeVersion(
  plan: HeldPlan,
  from: VersionPlan,
  to: VersionPlan,
  /** Keys of tracks that stay as the person has them. */
  kept: ReadonlySet<string>,
): HeldPlan {
  const held = new Set(plan.tracks.flatMap(({ key }) => key ?? []));
  const takenOut = from.tracks.flatMap(({ key }) => (held.has(key) ? [] : key));
  const removed = [...new Set([...plan.removed, ...takenOut])];
  const settled = new Set([...removed, ...held.intersection(kept)]);
  const tracks = plan.tracks.flatMap((track) => {
    if (track.key === null || kept.has(track.key)) return track;
    const next = to.tracks.find((one) => isOfKind(track, one));
    if (!next) return isLeftBehind(track) ? track : [];
    settled.add(next.key);
    return become(track, next);
  });
  const added = to.tracks.filter(({ key }) => !settled.has(key));
  return {
    goal: mergeGoal(plan.goal, from.goal, to.goal),
    tracks: [...tracks, ...added.map((track) => become(null, track))],
    removed,
  };
}

/** Somebody who has nothing yet. */
export const beginVersion = (version: VersionPlan): HeldPlan => ({
  goal: version.goal,
  tracks: version.tracks.map((track) => become(null, track)),
  removed: [],
});

/** Whether a dropped track holds anything that is the person's own. */
const isLeftBehind = ({ isLogged, items }: HeldTrack) =>
  isLogged || items.some(({ key }) => key === null);

/** The person's own steps come after those of the version. */
function become(held: HeldTrack | null, { items, ...track }: VersionTrack): HeldTrack {
  const before = held?.items ?? [];
  const isDropped = ({ key, isLogged }: HeldItem) =>
    key !== null && isLogged && !items.some((item) => item.key === key);
  return {
    ...track,
    id: held?.id ?? null,
    isLogged: held?.isLogged ?? false,
    items: [
      ...items.map((item) =>
        becomeItem(
          before.find(({ key }) => key === item.key),
          item,
        ),
      ),
      ...before.filter(({ key }) => key === null),
      ...before.filter(isDropped).map((item) => ({ ...item, hidden: true })),
    ],
  };
}

const becomeItem = (
  held: HeldItem | undefined,
  { key, label, planned, deck }: VersionItem,
): HeldItem => ({
  id: held?.id ?? null,
  key,
  ...(label !== undefined && { label }),
  ...(deck && { deckId: deck.id }),
  planned,
  hidden: false,
  isLogged: held?.isLogged ?? false,
});
