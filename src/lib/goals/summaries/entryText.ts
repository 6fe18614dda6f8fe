import { MEASURE_UNITS } from '@dovrane/engines/goals/contract.ts';
import type { GoalTrack, TrackEntry } from '@dovrane/engines/goals/records.ts';
import { dateFormat } from '@dovrane/ui/dates/dateFormat.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { readingText } from './readingText.ts';
import { durationText, joined, kmText, paceText } from './written.ts';

const RATINGS = ['again', 'hard', 'good', 'easy'] as const;

type Track = Pick<GoalTrack, 'method' | 'settings' | 'items'>;

/** "Mon, 3 Mar". Answers to cards have a moment, which falls on a day of the zone. */
export const entryDay = (occurredAt: string, locale: string, zone: string): string =>
  dateFormat(locale, {
    timeZone: occurredAt.length > 10 ? zone : 'UTC',
    weekday: 'short',
    day: 'numeric',
    month: 'short',
  }).format(Date.parse(occurredAt));

/** One entry in one line. */
export function entryText(
  t: Translate,
  entry: TrackEntry,
  track: Track,
  locale: string,
  zone = 'UTC',
): string {
  const { occurredAt, kind, measures, effort } = entry;
  const item = track.items.find(({ id }) => id === entry.itemId);
  const day = entryDay(occurredAt, locale, zone);
  if (kind === 'review') {
    const rating = RATINGS[(measures.rating ?? 0) - 1];
    return joined([day, item?.deckName, rating && t(`personalGoals.tracks.rating.${rating}`)]);
  }
  const { distanceM = 0, durationS = 0 } = measures;
  return joined([
    day,
    item?.label,
    whatWasDone(t, measures, track, locale),
    distanceM > 0 && t('personalGoals.tracks.km', { km: kmText(distanceM / 1000, locale) }),
    durationS > 0 && durationText(durationS),
    distanceM > 0 && durationS > 0 && paceText(durationS / (distanceM / 1000)),
    effort !== undefined && t('personalGoals.tracks.effortShort', { n: effort }),
  ]);
}

function whatWasDone(
  t: Translate,
  { value, value2, outcome }: TrackEntry['measures'],
  { method, settings }: Track,
  locale: string,
): string | undefined {
  if (method === 'habit') return t('personalGoals.tracks.habit.entry', { n: value ?? 1 });
  if (method === 'milestones') return t('personalGoals.tracks.milestones.entry');
  if (method === 'repertoire')
    return outcome === 'failed'
      ? t('personalGoals.tracks.repertoire.failed')
      : t('personalGoals.tracks.repertoire.ok');
  const unit = MEASURE_UNITS.find((known) => known === settings['unit']);
  return method === 'measure' && unit && value !== undefined
    ? readingText({ value, value2 }, unit, locale)
    : undefined;
}
