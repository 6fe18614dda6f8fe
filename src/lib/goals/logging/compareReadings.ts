import {
  roundToThousandths,
  type MeasureReading,
  type MeasureSettings,
} from '@dovrane/engines/goals/contract.ts';
import type { MeasureProgress } from '@dovrane/engines/goals/records.ts';

/** From the last reading to a new one. Nobody can say whether it is better when the two values of a pair part. */
export function compareReadings(
  { value, value2 }: MeasureReading,
  last: NonNullable<MeasureProgress['last']>,
  better: MeasureSettings['better'],
): { change: MeasureReading | null; isBetter: boolean | null } {
  const first = roundToThousandths(value - last.value);
  const second =
    value2 === undefined || last.value2 === null
      ? undefined
      : roundToThousandths(value2 - last.value2);
  const ways = new Set([first, second ?? 0].filter((change) => change !== 0).map(Math.sign));
  if (ways.size === 0) return { change: null, isBetter: null };
  return {
    change: { value: first, ...(second !== undefined && { value2: second }) },
    isBetter: ways.size > 1 ? null : ways.has(better === 'up' ? 1 : -1),
  };
}
