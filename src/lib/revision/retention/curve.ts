import type { RetentionReport } from '../records.ts';

// Where the curve lies in a drawing of 1000 by 300.

export const WIDTH = 1000;
export const HEIGHT = 300;
export const LEFT = 40;
export const RIGHT = 12;
const TOP = 28;
const BOTTOM = 30;
const MOST_MARKS = 8;

type Points = RetentionReport['curve']['points'];

export const xOf = (day: number, days: number): number =>
  LEFT + (day / Math.max(1, days)) * (WIDTH - LEFT - RIGHT);

export const yOf = (percent: number): number =>
  TOP + ((100 - percent) / 100) * (HEIGHT - TOP - BOTTOM);

export function pathOf(points: Points, days: number, curve: 'withReviews' | 'without'): string {
  return points
    .map((point, at) => {
      const place = `${xOf(point.day, days).toFixed(1)},${yOf(point[curve]).toFixed(1)}`;
      return `${at === 0 ? 'M' : 'L'}${place}`;
    })
    .join(' ');
}

/** The first reviews, each on the curve that they keep up. */
export const marksOf = (reviews: readonly number[], points: Points, days: number) =>
  reviews.slice(0, MOST_MARKS).map((day, at) => ({
    label: `R${at + 1}`,
    x: xOf(day, days),
    y: yOf(points.find((point) => point.day === day)?.withReviews ?? 100),
  }));

const TICKS: Readonly<Record<number, readonly number[]>> = {
  30: [0, 7, 14, 21, 30],
  90: [0, 7, 30, 60, 90],
  365: [0, 30, 90, 180, 365],
};

export const ticksOf = (days: number): readonly number[] => TICKS[days] ?? [0, days];
