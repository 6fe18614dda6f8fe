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
  const first = settings.start ?? points[0]?.value;
  const state = () => {
    if (!last) return 'not_started';
    if (!target) return 'under_way';
    if (reaches(settings, last.value, target.value)) return 'met';
    if (!deadline || trendPerWeek === null) return 'on_track';
    const weeks = (dayNumber(deadline) - dayNumber(last.at)) / 7;
    const then = last.value + trendPerWeek * Math.max(0, weeks);
    return reaches(settings, then, target.value) ? 'on_track' : 'behind';
  };
  return {
    method: 'measure',
    state: state(),
    meter: target && last && first !== undefined ? wayTo(first, last.value, target.value) : null,
    last: last ? { value: last.value, value2: last.value2 } : null,
    sinceLastDays: last ? dayNumber(today) - dayNumber(last.at) : null,
    trendPerWeek,
    points,
  };
}

const reaches = ({ better }: MeasureSettings, value: number, target: number) =>
  better === 'up' ? value >= target : value <= target;

const wayTo = (first: number, now: number, target: number) =>
  first === target ? 1 : Math.min(1, Math.max(0, (now - first) / (target - first)));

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
