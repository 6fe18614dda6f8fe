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
  /** What the ends of the plot stand for; `low` is 0 unless something lies below that. */
  low: number;
  top: number;
}

/** All are measured alike, and those that are stacked begin where the ones before them end. */
export function valueSpans({ series, stack, top: said }: SceneChart): ValueSpans {
  /** Of each category, how far it reaches above 0 and below. */
  const reach = new Map<number, { up: number; down: number }>();
  const spans = series.map(({ vals }) =>
    vals.map((given, order) => {
      const value = given || 0;
      const { up, down } = reach.get(order) ?? { up: 0, down: 0 };
      const from = stack ? (value < 0 ? down : up) : 0;
      const to = from + value;
      reach.set(order, { up: Math.max(up, to), down: Math.min(down, to) });
      return { value, from, to };
    }),
  );
  const isShare = stack === 'share';
  const wholeOf = (order: number) => {
    const { up = 0, down = 0 } = reach.get(order) ?? {};
    return isShare ? up - down || 1 : 1;
  };
  const reaches = [...reach].map(([order, { up, down }]) => {
    const whole = wholeOf(order);
    return { up: up / whole, down: down / whole };
  });
  // Labels stand above the highest, and below the lowest.
  const room = isShare ? 1 : 1.1;
  const low = room * Math.min(0, ...reaches.map(({ down }) => down));
  const highest = room * Math.max(0, ...reaches.map(({ up }) => up));
  const top = said ?? (highest === low ? low + 1 : highest);
  const placed = spans.map((row) =>
    row.map(({ value, from, to }, order) => {
      const at = (end: number) => (end / wholeOf(order) - low) / (top - low);
      return { value, from: at(from), to: at(to) };
    }),
  );
  return { spans: placed, low, top };
}
