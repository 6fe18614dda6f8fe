const BARS = '[data-toast-avoid], [data-sticky-actions][data-dirty]';
/** A bar whose foot is higher above the bottom of the screen is no bottom bar, unless it stands on one. */
const REACH = 96;
/** One that stands on another has no wider gap below it. */
const GAP = 24;

/** How far the bars at the bottom of the screen reach up, in pixels. */
export function barsBelow(): number {
  const height = innerHeight;
  // What lies under an open drawer is not in the way.
  const bars = [...document.querySelectorAll(BARS)]
    .filter((bar) => !bar.closest('[inert]'))
    .map((bar) => bar.getBoundingClientRect())
    .filter((box) => box.height > 0 && box.top < height)
    .toSorted((one, other) => other.bottom - one.bottom);
  let top = height;
  for (const bar of bars) {
    if (bar.bottom > Math.min(height - REACH, top - GAP)) top = Math.min(top, bar.top);
  }
  return height - top;
}
