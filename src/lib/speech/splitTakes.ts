/** The level under which a moment counts as quiet, and how long it lasts before it counts. */
export const QUIET_LEVEL = 0.08;
export const QUIET_MS = 250;
/** How long a take that is long enough goes on, waiting for a quiet moment. */
export const TAKE_GRACE_MS = 10_000;

export interface TakeBounds {
  /** How many samples a take has at least. */
  bound: number;
  /** How many it has at most, or nearly; without it, each take ends at the bound. */
  ceiling?: number | undefined;
  /** The moments at which nobody speaks, in samples from the first item. */
  quiet?: readonly number[] | undefined;
}

interface SplitTakes<Item> {
  takes: { items: Item[]; samples: number }[];
  /** What is too short for a take so far. */
  rest: Item[];
}

/** Divides what was recorded into takes, where possible between two words. */
export function splitTakes<Item>(
  items: readonly Item[],
  samplesPer: readonly number[],
  { bound, ceiling = Infinity, quiet }: TakeBounds,
): SplitTakes<Item> {
  if (!(bound > 0)) throw new Error("a take's bound is a positive number of samples");
  if (ceiling < bound) throw new Error("a take's ceiling is never under its bound");
  if (items.length !== samplesPer.length) {
    throw new Error('every item must say how many samples it decodes to');
  }
  const takes: SplitTakes<Item>['takes'] = [];
  let from = 0;
  let start = 0;
  let total = 0;
  for (const [index, samples] of samplesPer.entries()) {
    total += samples;
    const length = total - start;
    if (length < bound) continue;
    const isQuiet = quiet?.some((at) => at >= start + bound && at <= total) ?? true;
    if (length < ceiling && !isQuiet) continue;
    takes.push({ items: items.slice(from, index + 1), samples: length });
    from = index + 1;
    start = total;
  }
  return { takes, rest: items.slice(from) };
}
