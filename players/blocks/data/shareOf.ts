/** From 0 to 1. */
export const shareOf = (value: number, whole: number): number =>
  Math.max(0, Math.min(1, value / Math.max(1, whole)));
