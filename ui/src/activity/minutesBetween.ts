/** Whole minutes from one moment to another, both in milliseconds; never negative. */
export function minutesBetween(from: number, to: number): number {
  return Math.max(0, Math.floor((to - from) / 60_000));
}
