import { areaOf, scrollerOf } from '../scrolling/scroller.ts';

/** How near to an edge, in pixels. */
const EDGE = 48;

/** Scrolls while something is held near the upper or lower edge of what scrolls there, and tells how far that has moved. */
export function scrollAlong(
  held: Element,
  { y, moved, signal }: { y: () => number; moved: (pixels: number) => void; signal: AbortSignal },
): void {
  const scroller = scrollerOf(held);
  let last = scroller.scrollTop;
  function step() {
    if (signal.aborted) return;
    const { top, height } = areaOf(scroller);
    const above = Math.max(0, EDGE - (y() - top));
    const below = Math.max(0, EDGE - (top + height - y()));
    if (above !== below) {
      const by = Math.ceil(Math.min(EDGE, Math.max(above, below)) / 4);
      scroller.scrollBy({ top: above > below ? -by : by, behavior: 'instant' });
    }
    // Wheels turn meanwhile, too.
    if (scroller.scrollTop !== last) moved(scroller.scrollTop - last);
    last = scroller.scrollTop;
    requestAnimationFrame(step);
  }
  requestAnimationFrame(step);
}
