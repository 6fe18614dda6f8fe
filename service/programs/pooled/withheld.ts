import { LEAST_POOLED } from '#lib/programs/records.ts';

// Figures about so few people would tell of one of them.

export const shareOf = (people: readonly boolean[]): number | null =>
  people.length < LEAST_POOLED ? null : people.filter(Boolean).length / people.length;

/** Of one number a person. */
export function medianOf(numbers: readonly number[]): number | null {
  if (numbers.length < LEAST_POOLED) return null;
  const sorted = numbers.toSorted((one, other) => one - other);
  const middle = sorted.length / 2;
  const [low = 0, high = 0] = [sorted[Math.ceil(middle) - 1], sorted[Math.floor(middle)]];
  return (low + high) / 2;
}
