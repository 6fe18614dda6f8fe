import type { MeasureProgress } from '../records.ts';

export interface TrendGeometry {
  /** Pairs of x and y, as a polyline takes them. */
  line: string;
  line2: string | null;
  targetY: number | null;
  dots: { x: number; y: number; y2: number | null }[];
}

/** Readings as a line in a box of that width and height; the pad stays free at its edges. */
export function trendGeometry(
  readings: MeasureProgress['points'],
  target: { value?: unknown; value2?: unknown },
  width: number,
  height: number,
  pad = 4,
): TrendGeometry {
  const values = [
    ...readings.flatMap(({ value, value2 }) => [value, value2]),
    target.value,
    target.value2,
  ].filter((value) => typeof value === 'number');
  const low = values.length > 0 ? Math.min(...values) : 0;
  const span = (values.length > 0 ? Math.max(...values) : 1) - low || 1;
  const yOf = (value: number) => rounded(pad + (1 - (value - low) / span) * (height - 2 * pad));

  const times = readings.map(({ at }) => Date.parse(at));
  const earliest = Math.min(...times);
  const range = Math.max(...times) - earliest;
  const xOf = (time: number) =>
    range === 0 ? width / 2 : rounded(pad + ((time - earliest) / range) * (width - 2 * pad));

  const dots = readings.map(({ at, value, value2 }) => ({
    x: xOf(Date.parse(at)),
    y: yOf(value),
    y2: value2 === null ? null : yOf(value2),
  }));
  const second = dots.flatMap(({ x, y2 }) => (y2 === null ? [] : `${x},${y2}`));
  return {
    line: dots.map(({ x, y }) => `${x},${y}`).join(' '),
    line2: second.length > 0 ? second.join(' ') : null,
    targetY: typeof target.value === 'number' ? yOf(target.value) : null,
    dots,
  };
}

const rounded = (coordinate: number) => Math.round(coordinate * 10) / 10;
