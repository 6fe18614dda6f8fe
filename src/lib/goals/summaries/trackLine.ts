import { trackRhythm } from '@dovrane/engines/goals/contract.ts';
import type {
  GoalTrack,
  MemorizeProgress,
  TrackProgress,
  TrainProgress,
} from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { habitLine } from './habitText.ts';
import { measureLine } from './measureText.ts';
import { repertoireLine } from './pieceText.ts';
import { milestonesLine } from './stepText.ts';
import { joined, kmText, paceText, percentText } from './written.ts';

/** How somebody keeps up with a track, in one line. */
export function trackLine(
  t: Translate,
  progress: TrackProgress | null,
  locale: string,
  currentWeek: string,
  track: Pick<GoalTrack, 'settings' | 'target' | 'items'> | null,
): string {
  const { settings = {}, target = {}, items = [] } = track ?? {};
  switch (progress?.method) {
    case 'habit': {
      const { rhythm } = settings;
      return habitLine(t, progress, v.is(trackRhythm, rhythm) && rhythm.every === 'week', locale);
    }
    case 'measure':
      return measureLine(t, progress, settings, target, locale);
    case 'milestones':
      return milestonesLine(t, progress, items, locale);
    case 'repertoire':
      return repertoireLine(t, progress, items);
    case 'memorize':
      return memorizeLine(t, progress, locale);
    case 'train':
      return weekLine(t, progress, locale, currentWeek);
    default:
      return t('personalGoals.tracks.line.unmeasured');
  }
}

function memorizeLine(
  t: Translate,
  { cards, learned, due, meter }: MemorizeProgress,
  locale: string,
): string {
  if (cards === 0 || meter === null) return t('personalGoals.tracks.line.memorizeEmpty');
  const memory = percentText(meter, locale);
  return t('personalGoals.tracks.line.memorize', { memory, learned, cards, due });
}

function weekLine(
  t: Translate,
  { weeks }: TrainProgress,
  locale: string,
  currentWeek: string,
): string {
  const week = weeks.find((one) => one.week === currentWeek);
  if (!week) return t('personalGoals.tracks.line.weekNone');
  const { plannedKm, plannedSessions, sessions: n, paceSPerKm: pace } = week;
  const km = kmText(week.km, locale);
  const done = () => {
    if (plannedKm)
      return t('personalGoals.tracks.line.weekKm', { km, planned: kmText(plannedKm, locale) });
    if (plannedSessions)
      return t('personalGoals.tracks.line.weekSessions', { n, planned: plannedSessions });
    return n > 0
      ? t('personalGoals.tracks.line.weekFree', { km, n })
      : t('personalGoals.tracks.line.weekNone');
  };
  return joined([
    done(),
    pace !== null && t('personalGoals.tracks.line.pace', { pace: paceText(pace) }),
  ]);
}
