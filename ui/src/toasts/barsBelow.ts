const BARS = '[data-toast-avoid], [data-sticky-actions][data-dirty]';
/** A bar whose foot is higher above the bottom of the screen is no bottom bar. */
const REACH = 96;

/** How far the bars at the bottom of the screen reach up, in pixels. */
export function barsBelow(): number {
  const height = innerHeight;
  const tops = [...document.querySelectorAll(BARS)]
    .map((bar) => bar.getBoundingClientRect())
    .filter((box) => box.height > 0 && box.top < height && box.bottom > height - REACH)
    .map((box) => box.top);
  return height - Math.min(height, ...tops);
}
