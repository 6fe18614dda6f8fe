import type { Browser } from 'playwright';

export interface Figure {
  name: string;
  value: number;
  unit: string;
  /** The most that it should be; a figure without one is only told. */
  goal?: number;
}

/** What a file in this folder exports by default: it measures one topic. */
export type Topic = (browser: Browser) => Promise<Figure[]>;

export function median(values: readonly number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] ?? 0;
}
