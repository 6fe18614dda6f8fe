import { MEASURE_UNITS, type MeasureUnit } from '@dovrane/engines/goals/contract.ts';
import type { GoalTrack, MeasureProgress } from '@dovrane/engines/goals/records.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { readingText } from './readingText.ts';
import { dayText, daysAway, joined } from './written.ts';

type Target = NonNullable<GoalTrack['target']>;

/** What is measured in a unit that nobody knows is counted. */
export const measureUnitOf = (settings: GoalTrack['settings']): MeasureUnit =>
  MEASURE_UNITS.find((unit) => unit === settings['unit']) ?? 'count';

/** Undefined for a target without a number. */
export function targetText(
  { value, value2 }: Target,
  unit: MeasureUnit,
  locale: string,
): string | undefined {
  if (typeof value !== 'number') return undefined;
  return readingText({ value, value2: typeof value2 === 'number' ? value2 : null }, unit, locale);
}

export function measureLine(
  t: Translate,
  { last, sinceLastDays, trendPerWeek }: MeasureProgress,
  settings: GoalTrack['settings'],
  target: Target,
  locale: string,
): string {
  if (!last) return t('personalGoals.tracks.measure.none');
  const unit = measureUnitOf(settings);
  const wanted = targetText(target, unit, locale);
  const change = trendPerWeek === null ? 0 : Math.round(trendPerWeek * 100) / 100;
  return joined([
    t('personalGoals.tracks.measure.last', {
      value: readingText(last, unit, locale),
      when: daysAway(-(sinceLastDays ?? 0), locale),
    }),
    wanted !== undefined && t('personalGoals.tracks.measure.target', { value: wanted }),
    change !== 0 &&
      t('personalGoals.tracks.measure.trend', {
        delta: readingText({ value: change }, unit, locale, true),
      }),
  ]);
}

/** The chart in words. */
export function measureSummary(
  t: Translate,
  readings: MeasureProgress['points'],
  unit: MeasureUnit,
  target: Target,
  locale: string,
): string {
  const [first, last] = [readings[0], readings.at(-1)];
  if (!first || !last) return t('personalGoals.tracks.measure.none');
  const wanted = targetText(target, unit, locale);
  const summary = t('personalGoals.tracks.measure.summary', {
    n: readings.length,
    from: dayText(first.at, locale),
    to: dayText(last.at, locale),
    first: readingText(first, unit, locale),
    last: readingText(last, unit, locale),
  });
  return wanted === undefined
    ? summary
    : `${summary} ${t('personalGoals.tracks.measure.summaryTarget', { value: wanted })}`;
}
