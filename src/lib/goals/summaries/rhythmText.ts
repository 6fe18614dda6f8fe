import type { TrackRhythm } from '@dovrane/engines/goals/contract.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { listText, weekdayName } from './written.ts';

/** "every day", "3 times a week", "every Monday, Wednesday and Friday" */
export function rhythmText(t: Translate, rhythm: TrackRhythm, locale: string): string {
  if (rhythm.every === 'week') return t('personalGoals.tracks.rhythm.weekly', { n: rhythm.times });
  if (rhythm.every === 'day' || rhythm.days.length === 7)
    return t('personalGoals.tracks.rhythm.daily');
  const days = rhythm.days
    .toSorted((one, other) => one - other)
    .map((day) => weekdayName(day, locale, 'long'));
  return t('personalGoals.tracks.rhythm.days', { days: listText(days, locale) });
}
