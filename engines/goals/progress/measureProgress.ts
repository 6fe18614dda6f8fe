import { roundToThousandths, type MeasureReading, type MeasureSettings } from '../contract.ts';
import { dayNumber } from '../days.ts';
import type { MeasureProgress } from '../records.ts';
import { sum, type AsOf, type Logged } from './logged.ts';

const LOOK_BACK = 28;
const FEWEST_READINGS = 3;

export function measureProgress(
  settings: MeasureSettings,
  target: MeasureReading | undefined,
  entries: readonly Logged[],
  { today, deadline }: AsOf,
): MeasureProgress {
  const points = entries
    .flatMap(({ day, measures: { value, value2 = null } }) =>
      value === undefined ? [] : [{ at: day, value, value2 }],
    )
    .toSorted((one, other) => (one.at < other.at ? -1 : Number(one.at > other.at)));
  const last = points.at(-1);
  const trendPerWeek = trendOf(points, today);
  const state = () => {
    if (!last) return 'not_started';
    if (!target) return 'under_way';
    if (reaches(settings, last, target)) return 'met';
    if (!deadline || trendPerWeek === null) return 'on_track';
    const weeks = (dayNumber(deadline) - dayNumber(last.at)) / 7;
    const then = last.value + trendPerWeek * Math.max(0, weeks);
    return reaches(settings, { value: then }, target) ? 'on_track' : 'behind';
  };
  return {
    method: 'measure',
    state: state(),
    meter: target && last ? meterOf(settings, points, target) : null,
    last: last ? { value: last.value, value2: last.value2 } : null,
    sinceLastDays: last ? dayNumber(today) - dayNumber(last.at) : null,
    trendPerWeek,
    points,
  };
}

interface Reading {
  value: number;
  value2?: number | null;
}

const isAsGood = ({ better }: MeasureSettings, value: number, target: number) =>
  better === 'up' ? value >= target : value <= target;

/** Of a pair, both values. */
const reaches = (settings: MeasureSettings, { value, value2 }: Reading, target: MeasureReading) =>
  isAsGood(settings, value, target.value) &&
  (target.value2 === undefined || isAsGood(settings, value2 ?? target.value2, target.value2));

/** The way from the start to the target; of a pair, that of the value which is less far. */
function meterOf(
  settings: MeasureSettings,
  points: readonly Reading[],
  target: MeasureReading,
): number {
  const [first, last] = [points[0], points.at(-1)];
  const way = (from?: number | null, now?: number | null, to?: number) => {
    if (typeof from !== 'number' || typeof now !== 'number' || to === undefined) return 1;
    if (isAsGood(settings, now, to)) return 1;
    return isAsGood(settings, from, to) ? 0 : Math.max(0, (now - from) / (to - from));
  };
  return Math.min(
    way(settings.start ?? first?.value, last?.value, target.value),
    way(settings.start2 ?? first?.value2, last?.value2, target.value2),
  );
}

/** The slope of the line that fits the readings of the last four weeks best. */
function trendOf(points: readonly { at: string; value: number }[], today: string): number | null {
  const recent = points
    .map(({ at, value }) => ({ x: dayNumber(at) - dayNumber(today), y: value }))
    .filter(({ x }) => x > -LOOK_BACK);
  if (recent.length < FEWEST_READINGS) return null;
  const x = sum(recent.map((one) => one.x)) / recent.length;
  const y = sum(recent.map((one) => one.y)) / recent.length;
  const spread = sum(recent.map((one) => (one.x - x) ** 2));
  if (spread === 0) return null;
  const slope = sum(recent.map((one) => (one.x - x) * (one.y - y))) / spread;
  return roundToThousandths(slope * 7);
}
