import type { MilestonesProgress, TrackItem } from '@dovrane/engines/goals/records.ts';
import type { MilestoneRow } from '@dovrane/engines/goals/summaries/itemRows.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { dayText, daysAway, joined } from './written.ts';

/** When a step was reached, or is due. */
export function stepText(
  t: Translate,
  { status, due, reachedOn, lateDays: n }: MilestoneRow,
  locale: string,
): string {
  if (status === 'reached') {
    const date = reachedOn === null ? '' : dayText(reachedOn, locale);
    return n > 0
      ? t('personalGoals.tracks.milestones.step.reachedLate', { date, n })
      : t('personalGoals.tracks.milestones.step.reached', { date });
  }
  if (due === null) return t('personalGoals.tracks.milestones.step.undated');
  if (status === 'today') return t('personalGoals.tracks.milestones.step.today');
  const date = dayText(due, locale);
  return status === 'late'
    ? t('personalGoals.tracks.milestones.step.late', { date, n })
    : t('personalGoals.tracks.milestones.step.upcoming', { date });
}

export function milestonesLine(
  t: Translate,
  { total: n, reached: done, late, next }: MilestonesProgress,
  items: readonly TrackItem[],
  locale: string,
): string {
  if (n === 0) return t('personalGoals.tracks.milestones.none');
  if (done === n) return t('personalGoals.tracks.milestones.allReached', { n });
  return joined([
    t('personalGoals.tracks.milestones.reached', { done, n }),
    late > 0 && t('personalGoals.tracks.milestones.late', { n: late }),
    next &&
      t('personalGoals.tracks.milestones.next', {
        label: items.find(({ id }) => id === next.itemId)?.label ?? '',
        when: next.inDays < 0 ? dayText(next.due, locale) : daysAway(next.inDays, locale),
      }),
  ]);
}
