import type { TrajectoryWeek } from '../records.ts';

// The retention of a group week by week, as a drawing of 520 by 200.

export const WIDTH = 520;
export const HEIGHT = 200;
const TOP = 16;
export const LEFT = 30;
export const RIGHT = WIDTH - 40;
const PLOT_HEIGHT = HEIGHT - TOP - 26;

export const yOf = (percent: number): number => TOP + (1 - percent / 100) * PLOT_HEIGHT;
const xOf = (index: number, count: number): number =>
  count > 1 ? LEFT + (index / (count - 1)) * (RIGHT - LEFT) : LEFT + (RIGHT - LEFT) / 2;

interface Point {
  x: number;
  y: number;
  value: number;
}

export interface Trajectory {
  /** Weeks without a measure part them. */
  segments: Point[][];
  end: (Point & { labelY: number }) | undefined;
  labels: { x: number; week: number }[];
}

export function trajectoryOf(weeks: readonly TrajectoryWeek[]): Trajectory {
  const segments: Point[][] = [];
  let current: Point[] | undefined;
  for (const [index, { retention: value }] of weeks.entries()) {
    if (value === null) {
      current = undefined;
      continue;
    }
    if (!current) segments.push((current = []));
    current.push({ x: xOf(index, weeks.length), y: yOf(value), value });
  }
  const end = segments.at(-1)?.at(-1);
  const step = Math.max(1, Math.ceil((weeks.length - 1) / 5));
  return {
    segments,
    end: end && { ...end, labelY: end.y - 10 < 12 ? end.y + 18 : end.y - 10 },
    labels: weeks.flatMap(({ week }, index) =>
      index % step === 0 || index === weeks.length - 1
        ? { x: xOf(index, weeks.length), week: week + 1 }
        : [],
    ),
  };
}
