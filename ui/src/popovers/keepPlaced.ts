import { supportsAnchors } from './anchorClasses.ts';
import { placePanel, type Alignment, type Side } from './placePanel.ts';

/**
 * Keeps an open panel at its trigger and on screen, until the returned function is called: where the browser cannot
 * anchor it, and where the browser finds no side with room for it.
 */
export function keepPlaced(
  panel: HTMLElement,
  trigger: Element,
  side: Side,
  align: Alignment,
): () => void {
  let computed = !supportsAnchors();

  function follow() {
    if (computed) placePanel(panel, trigger.getBoundingClientRect(), side, align);
  }

  function fit() {
    computed ||= !isOnScreen(panel);
    follow();
  }

  // Its first report comes when the panel has a size, before it is painted.
  const size = new ResizeObserver(fit);
  size.observe(panel);
  const events = new AbortController();
  addEventListener('scroll', follow, { capture: true, passive: true, signal: events.signal });
  addEventListener('resize', fit, { signal: events.signal });

  return () => {
    size.disconnect();
    events.abort();
    for (const property of ['inset', 'margin', 'position-area']) {
      panel.style.removeProperty(property);
    }
  };
}

function isOnScreen(panel: HTMLElement): boolean {
  const { top, right, bottom, left } = panel.getBoundingClientRect();
  const { clientWidth, clientHeight } = document.documentElement;
  return top > -1 && left > -1 && right < clientWidth + 1 && bottom < clientHeight + 1;
}
