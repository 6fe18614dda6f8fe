import type { GoalTrack } from '@dovrane/engines/goals/records.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

/** How much was logged for a track, as far as it was counted. */
export interface EntryCount {
  sessions: number;
  /** There may be more. */
  atLeast: boolean;
}

export const entryCountOf = (entries: readonly unknown[], limit: number): EntryCount => ({
  sessions: entries.length,
  atLeast: entries.length >= limit,
});

/** What goes along with a track that is removed. */
export function removeConfirmText(
  t: Translate,
  { method }: Pick<GoalTrack, 'method'>,
  count: EntryCount | null,
): string {
  if (method === 'memorize') return t('personalGoals.tracks.removeConfirm.decksKept');
  if (!count || (count.sessions === 0 && count.atLeast))
    return t('personalGoals.tracks.removeConfirm.unknown');
  const { sessions: n, atLeast } = count;
  if (method !== 'train') {
    const amount = n === 0 ? 'none' : atLeast ? 'atLeast' : 'some';
    return t(`personalGoals.tracks.removeConfirm.${method}.${amount}`, { n });
  }
  if (n === 0) return t('personalGoals.tracks.removeConfirm.none');
  return atLeast
    ? t('personalGoals.tracks.removeConfirm.atLeast', { n })
    : t('personalGoals.tracks.removeConfirm.sessions', { n });
}
