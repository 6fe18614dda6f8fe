import type { LaidOutGoal } from './layOut.ts';
import { mergeGoal } from './mergeGoal.ts';
import {
  headOf,
  isAdjusted,
  isOfKind,
  isSame,
  type HeldPlan,
  type HeldTrack,
  type TrackHead,
  type VersionDeck,
  type VersionItem,
  type VersionPlan,
  type VersionTrack,
} from './plans.ts';

export const VERSION_CHANGES = [
  'goal_changed',
  'track_added',
  'track_removed',
  'track_changed',
  'item_added',
  'item_removed',
  'item_moved',
  'item_changed',
  'deck_changed',
] as const;

/** A track in which anything changed has one "track_changed", before what changed in it. */
export interface VersionChange {
  kind: (typeof VERSION_CHANGES)[number];
  /** Null for what concerns the whole programme. */
  trackKey: string | null;
  itemKey: string | null;
  deckKey: string | null;
  name: string | null;
  /** The participant has made something else of it. */
  adjusted?: boolean;
  cards?: { added: number; changed: number; removed: number };
  /** What the goal says now, and would say then. */
  goals?: { mine: LaidOutGoal; next: LaidOutGoal };
  /** The same of a track, without its items: these have changes of their own. */
  heads?: { mine: TrackHead; next: TrackHead };
}

/** What another version would change for somebody. Of tracks that they took out it says nothing: these stay out. */
export function versionChanges(
  plan: HeldPlan,
  from: VersionPlan,
  to: VersionPlan,
): VersionChange[] {
  const heldUnder = (wanted: string) => plan.tracks.filter(({ key }) => key === wanted);
  const goals = { mine: plan.goal, next: mergeGoal(plan.goal, from.goal, to.goal) };
  const changes: VersionChange[] = isSame(goals.mine, goals.next)
    ? []
    : [{ ...NOWHERE, kind: 'goal_changed', goals }];
  for (const next of to.tracks) {
    const held = heldUnder(next.key);
    const old = from.tracks.find(({ key }) => key === next.key);
    const isOut = held.length === 0 && (old !== undefined || plan.removed.includes(next.key));
    if (isOut) continue;
    if (old) changes.push(...adjustedIn(changesOfTrack(old, next), held, old, next));
    else {
      // It comes back, and the person has gone on with theirs meanwhile.
      const own = held.find((track) => isOfKind(track, next));
      changes.push({
        ...aboutTrack(next),
        ...(own
          ? { kind: 'track_changed', adjusted: true, ...headsOf(own, next) }
          : { kind: 'track_added' }),
      });
    }
  }
  for (const old of from.tracks) {
    const isDropped = !to.tracks.some(({ key }) => key === old.key);
    if (isDropped && heldUnder(old.key).length > 0)
      changes.push({ ...aboutTrack(old), kind: 'track_removed' });
  }
  return changes;
}

/**
 * Tracks that the person has adjusted, and another version leaves as they were. Nobody is asked about these, so they stay as the person
 * has them.
 */
export const leftAsTheyAre = (plan: HeldPlan, from: VersionPlan, to: VersionPlan): string[] =>
  from.tracks.flatMap((old) => {
    const held = plan.tracks.find((track) => isOfKind(track, old));
    const next = to.tracks.find(({ key }) => key === old.key);
    const isUnasked = held && next && changesOfTrack(old, next).length === 0;
    return isUnasked && isAdjusted(held, old) ? old.key : [];
  });

const NOWHERE = { trackKey: null, itemKey: null, deckKey: null, name: null };
const aboutTrack = ({ key, name }: VersionTrack) => ({ ...NOWHERE, trackKey: key, name });

function adjustedIn(
  changes: readonly VersionChange[],
  held: readonly HeldTrack[],
  old: VersionTrack,
  next: VersionTrack,
): VersionChange[] {
  const own = held.find((track) => isOfKind(track, old));
  return changes.map((change) => {
    if (change.kind === 'track_changed')
      return { ...change, adjusted: !own || isAdjusted(own, old), ...(own && headsOf(own, next)) };
    if (change.kind !== 'item_moved') return change;
    const [item, was] = [own, old].map((track) =>
      track?.items.find(({ key }) => key === change.itemKey),
    );
    return { ...change, adjusted: !item || !was || !isSame(item.planned, was.planned) };
  });
}

function headsOf(own: HeldTrack, track: VersionTrack): Pick<VersionChange, 'heads'> {
  const heads = { mine: headOf(own), next: headOf(track) };
  return isSame(heads.mine, heads.next) ? {} : { heads };
}

/** Between two versions; nothing where they are the same. */
export function changesOfTrack(old: VersionTrack, next: VersionTrack): VersionChange[] {
  const about = aboutTrack(next);
  const changes = [
    ...next.items.flatMap((item) =>
      changesOfItem(
        old.items.find(({ key }) => key === item.key),
        item,
      ),
    ),
    ...old.items
      .filter((item) => !next.items.some(({ key }) => key === item.key))
      .map((item) => aboutItem('item_removed', item)),
  ].map((change) => ({ ...change, trackKey: next.key }));
  return changes.length > 0 || !isSame(headOf(old), headOf(next))
    ? [{ ...about, kind: 'track_changed' }, ...changes]
    : [];
}

const aboutItem = (
  kind: VersionChange['kind'],
  { key, label, deck }: VersionItem,
): VersionChange => ({
  ...NOWHERE,
  kind,
  itemKey: key,
  name: label ?? deck?.name ?? null,
});

function changesOfItem(old: VersionItem | undefined, next: VersionItem): VersionChange[] {
  if (!old) return [aboutItem('item_added', next)];
  const { due: before, ...wasPlanned } = old.planned;
  const { due, ...planned } = next.planned;
  const cards = cardChanges(old.deck, next.deck);
  const changes: VersionChange[] = [];
  if (due !== before) changes.push(aboutItem('item_moved', next));
  if (!isSame([old.label, old.deckKey, wasPlanned], [next.label, next.deckKey, planned]))
    changes.push(aboutItem('item_changed', next));
  if (cards.added + cards.changed + cards.removed > 0)
    changes.push({
      ...NOWHERE,
      kind: 'deck_changed',
      deckKey: next.deckKey ?? null,
      name: next.deck?.name ?? null,
      cards,
    });
  return changes;
}

function cardChanges(old: VersionDeck | undefined, next: VersionDeck | undefined) {
  const [before, now] = [old?.cards ?? new Map<string, string>(), next?.cards ?? new Map()];
  const stayed = [...now.keys()].filter((card) => before.has(card));
  return {
    added: now.size - stayed.length,
    changed: stayed.filter((card) => before.get(card) !== now.get(card)).length,
    removed: before.size - stayed.length,
  };
}
