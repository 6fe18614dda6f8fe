export interface PeriodStep {
  /** Such as the name of a day. */
  label: string;
  short?: string | undefined;
  value: number | null;
  /** The same step of the period before. */
  before?: number | null | undefined;
  /** Left out, a known number is finished; anything else is not, such as a day that still runs. */
  state?: string | undefined;
}

export interface Point {
  x: number;
  y: number;
  value: number;
  /** Anything but "finished" is drawn hollow. */
  finished: boolean;
}

/** Three round levels, from 0 to at least 2, that hold every number of both periods. */
export function chartScale(steps: readonly PeriodStep[]): [0, number, number] {
  const largest = Math.max(0, ...steps.flatMap(({ value, before }) => [value ?? 0, before ?? 0]));
  if (largest === 0) return [0, 1, 2];
  const unit = 10 ** Math.floor(Math.log10(largest));
  const round = [1, 2, 4, 6, 8].find((times) => times * unit >= largest) ?? 10;
  const top = Math.max(round * unit, 2);
  return [0, top / 2, top];
}

export type Series = (step: PeriodStep) => { value: number | null; state?: string | undefined };

export const current: Series = ({ value, state }) => ({ value, state });
export const previous: Series = ({ before }) => ({ value: before ?? null });

/** Where each step lies in a box of 100 by 100; nothing for a step without a number. */
export function pointsOf(steps: readonly PeriodStep[], series: Series): (Point | undefined)[] {
  const [, , top] = chartScale(steps);
  return steps.map((step, index) => {
    const { value, state = 'finished' } = series(step);
    if (value === null) return undefined;
    return {
      x: placeOf(index, steps.length),
      y: 100 - (Math.min(Math.max(value, 0), top) / top) * 100,
      value,
      finished: state === 'finished',
    };
  });
}

export const placeOf = (index: number, count: number) =>
  count < 2 ? 50 : (index / (count - 1)) * 100;

/** Unbroken runs of finished steps. */
export function runsOf(points: readonly (Point | undefined)[]): Point[][] {
  const runs: Point[][] = [[]];
  for (const point of points) {
    if (point?.finished) runs.at(-1)?.push(point);
    else runs.push([]);
  }
  return runs.filter((run) => run.length > 0);
}

/** A run as the points of an SVG line. */
export const lineOf = (run: readonly Point[]) =>
  run.map(({ x, y }) => `${x.toFixed(2)},${y.toFixed(2)}`).join(' ');

export interface Gap {
  from: number;
  to: number;
}

/** Where numbers are missing between known ones, from the last known place to the next. */
export function gapsOf(points: readonly (Point | undefined)[]): Gap[] {
  const known = points.filter((point) => point !== undefined);
  return known.flatMap((point, index) => {
    const next = known[index + 1];
    const neighbours = next && points.indexOf(next) - points.indexOf(point) === 1;
    return next && !neighbours ? [{ from: point.x, to: next.x }] : [];
  });
}
