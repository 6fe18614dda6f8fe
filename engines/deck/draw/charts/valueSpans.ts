import type { SceneChart } from '../../scene.ts';

/** Where a value begins and ends, as shares of the plot's length. */
export interface ValueSpan {
  value: number;
  from: number;
  to: number;
}

interface ValueSpans {
  /** Of each series. */
  spans: ValueSpan[][];
  /** What the whole length of the plot stands for. */
  top: number;
}

/** All are measured alike, and those that are stacked begin where the ones before them end. */
export function valueSpans({ series, stack }: SceneChart): ValueSpans {
  const sums: number[] = [];
  const spans = series.map(({ vals }) =>
    vals.map((given, order) => {
      // What is below 0 is not drawn.
      const value = Math.max(0, given || 0);
      const from = stack ? (sums[order] ?? 0) : 0;
      sums[order] = Math.max(sums[order] ?? 0, from + value);
      return { value, from, to: from + value };
    }),
  );
  // Labels stand above the highest.
  const largest = 1.1 * Math.max(0, ...sums) || 1;
  const placed = spans.map((row) =>
    row.map(({ value, from, to }, order) => {
      const whole = stack === 'share' ? sums[order] || 1 : largest;
      return { value, from: from / whole, to: to / whole };
    }),
  );
  return { spans: placed, top: stack === 'share' ? 1 : largest };
}
