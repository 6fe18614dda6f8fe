const STEPS = [0.5, 1, 2, 5, 10, 15, 30, 60, 120, 300, 600, 1800, 3600];
/** In pixels: from one time to the next, and what one takes. */
const APART = 72;
const ROOM = 40;

/** The times that stand above the timeline, for its scale in pixels a second. */
export function ticks(length: number, scale: number): number[] {
  const step = STEPS.find((seconds) => seconds * scale >= APART) ?? 3600;
  // The last one needs room as well.
  const last = Math.max(0, length - ROOM / scale);
  return Array.from({ length: Math.floor(last / step) + 1 }, (_, index) => index * step);
}
