import type { RepertoireProgress, TrackItem } from '@dovrane/engines/goals/records.ts';
import type { PieceRow } from '@dovrane/engines/goals/summaries/itemRows.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { dayText, joined } from './written.ts';

export function pieceText(
  t: Translate,
  { label, status: known, lastOn }: PieceRow,
  locale: string,
): string {
  const status = t(`personalGoals.tracks.repertoire.status.${known}`);
  return lastOn === null
    ? t('personalGoals.tracks.repertoire.pieceNever', { label, status })
    : t('personalGoals.tracks.repertoire.piece', { label, status, date: dayText(lastOn, locale) });
}

export function repertoireLine(
  t: Translate,
  { total: n, mastered: done, items: known, next }: RepertoireProgress,
  items: readonly TrackItem[],
): string {
  if (n === 0) return t('personalGoals.tracks.repertoire.none');
  const again = known.filter(({ status }) => status === 'rusty' || status === 'failing').length;
  const label = done < n && items.find(({ id }) => id === next[0])?.label;
  return joined([
    t('personalGoals.tracks.repertoire.mastered', { done, n }),
    again > 0 && t('personalGoals.tracks.repertoire.again', { n: again }),
    label && t('personalGoals.tracks.repertoire.next', { label }),
  ]);
}
