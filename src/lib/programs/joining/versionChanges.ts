import type { Translate } from '#lib/core/texts/dictionary.ts';
import { listText } from '#lib/goals/trackTexts.ts';
import type { VersionChange, VersionOffer } from '../records.ts';
import { versionDifference, type VersionDifference } from './versionDifference.ts';

/** What a version changes of one track, or of the whole programme. */
export interface VersionGroup {
  /** Null for the whole programme. */
  trackKey: string | null;
  name: string | null;
  rows: VersionRow[];
}

interface VersionRow {
  change: VersionChange;
  text: string;
  difference: VersionDifference | null;
  /** Here somebody chooses between their own version of the track and the new one. */
  keepable: boolean;
}

export function versionChangeText(
  t: Translate,
  { kind, name: named, adjusted = false, cards }: VersionChange,
  locale: string,
): string {
  const name = named ?? '';
  switch (kind) {
    case 'goal_changed':
      return t('programJoin.version.change.goal');
    case 'track_added':
      return t('programJoin.version.change.trackAdded', { name });
    case 'track_removed':
      return t('programJoin.version.change.trackRemoved', { name });
    case 'track_changed':
      return adjusted
        ? t('programJoin.version.change.trackChangedAdjusted', { name })
        : t('programJoin.version.change.trackChanged', { name });
    case 'item_added':
      return t('programJoin.version.change.itemAdded', { name });
    case 'item_removed':
      return t('programJoin.version.change.itemRemoved', { name });
    case 'item_moved':
      return adjusted
        ? t('programJoin.version.change.itemMovedAdjusted', { name })
        : t('programJoin.version.change.itemMoved', { name });
    case 'item_changed':
      return t('programJoin.version.change.itemChanged', { name });
    case 'deck_changed': {
      const changed = cardsText(t, cards, locale);
      return name
        ? t('programJoin.version.change.deckNamed', { name, cards: changed })
        : t('programJoin.version.change.deck', { cards: changed });
    }
  }
}

/** The whole programme first, then the tracks as they come. */
export function groupVersionChanges(
  t: Translate,
  { changes }: Pick<VersionOffer, 'changes'>,
  locale: string,
): VersionGroup[] {
  const groups = new Map<string | null, VersionGroup>();
  for (const change of changes) {
    const { trackKey, itemKey, deckKey, name } = change;
    const group = groups.get(trackKey) ?? { trackKey, name: null, rows: [] };
    groups.set(trackKey, group);
    if (trackKey !== null && itemKey === null && deckKey === null && name) group.name = name;
    group.rows.push({
      change,
      text: versionChangeText(t, change, locale),
      difference: versionDifference(t, change, locale),
      keepable: isKeepable(change),
    });
  }
  const whole = groups.get(null);
  return [...(whole ? [whole] : []), ...[...groups.values()].filter((group) => group !== whole)];
}

/** What somebody has adjusted is theirs until they choose otherwise. */
export const keptAtFirst = ({ changes }: Pick<VersionOffer, 'changes'>): string[] =>
  changes.flatMap((change) =>
    isKeepable(change) && change.adjusted && change.trackKey !== null ? [change.trackKey] : [],
  );

/** What somebody has chosen holds for a newer offer as well, wherever it asks the same. */
export function keptStill(
  kept: readonly string[],
  before: Pick<VersionOffer, 'changes'>,
  next: Pick<VersionOffer, 'changes'>,
): string[] {
  const askedBefore = keepableIn(before);
  return [
    ...keepableIn(next).filter((key) => kept.includes(key)),
    ...keptAtFirst(next).filter((key) => !askedBefore.includes(key)),
  ];
}

const keepableIn = ({ changes }: Pick<VersionOffer, 'changes'>): string[] =>
  changes.flatMap((change) => (isKeepable(change) ? (change.trackKey ?? []) : []));

/** There is one such change of each track that was there before and still is. */
const isKeepable = ({ kind }: VersionChange): boolean => kind === 'track_changed';

function cardsText(t: Translate, cards: VersionChange['cards'], locale: string): string {
  const { added = 0, changed = 0, removed = 0 } = cards ?? {};
  const parts = [
    added > 0 && t('programJoin.version.change.cardsAdded', { n: added }),
    changed > 0 && t('programJoin.version.change.cardsChanged', { n: changed }),
    removed > 0 && t('programJoin.version.change.cardsRemoved', { n: removed }),
  ].filter((part) => part !== false);
  return parts.length > 0 ? listText(parts, locale) : t('programJoin.version.change.cardsSame');
}
