/** Draws the fades that `edgeFade` asks for. */
export const FADE_MASK = [
  'data-[fade=end]:mask-[linear-gradient(to_right,#000_calc(100%-var(--dv-fondu-fin,2.5rem)),transparent)]',
  'data-[fade=start]:mask-[linear-gradient(to_right,transparent,#000_var(--dv-fondu-debut,2.5rem))]',
  'data-[fade=both]:mask-[linear-gradient(to_right,transparent,#000_var(--dv-fondu-debut,2.5rem),#000_calc(100%-var(--dv-fondu-fin,2.5rem)),transparent)]',
].join(' ');

/** A strip that scrolls sideways, without a bar and with fading edges. */
export const FADE_SCROLLER = `overflow-x-auto overscroll-x-contain [scrollbar-width:none] ${FADE_MASK}`;

const CURRENT =
  '[aria-current="page"], [aria-current="true"], [aria-selected="true"], label:has(:checked)';

/** How much of an edge fades, in pixels. */
const FADED = 40;

/**
 * Attaches to a strip that scrolls sideways: tells the style on which edges more lies beyond, and keeps the current item
 * in view until the person moves the strip. Attached anew, it brings the current item into view again.
 */
export function edgeFade(strip: HTMLElement): () => void {
  let touched = false;

  function reveal(item: Element | null, edge = 0) {
    if (!item || strip.scrollWidth <= strip.clientWidth) return;
    const { left, width } = item.getBoundingClientRect();
    const start = left - strip.getBoundingClientRect().left - strip.clientLeft;
    const cutOff = start < edge || start + width > strip.clientWidth - edge;
    if (cutOff) strip.scrollLeft += start - (strip.clientWidth - width) / 2;
  }

  function fade() {
    const before = strip.scrollLeft;
    const beyond = strip.scrollWidth - strip.clientWidth - before;
    const edges = [before > 1 && 'start', beyond > 1 && 'end'].filter((edge) => edge !== false);
    if (edges.length > 0) strip.dataset['fade'] = edges.length > 1 ? 'both' : edges[0];
    else delete strip.dataset['fade'];
    strip.style.setProperty('--dv-fondu-debut', fadeWidth(before));
    strip.style.setProperty('--dv-fondu-fin', fadeWidth(beyond));
  }

  function settle() {
    if (!touched) reveal(strip.querySelector(CURRENT));
    fade();
  }

  const events = new AbortController();
  const listen = { passive: true, signal: events.signal };
  strip.addEventListener('scroll', fade, listen);
  for (const touch of ['pointerdown', 'wheel', 'keydown']) {
    strip.addEventListener(touch, () => (touched = true), listen);
  }

  // Browsers leave an item that is in sight by a few pixels where it is. Under a finger nothing may move.
  const followFocus = () => reveal(strip.querySelector(':focus-visible'), FADED);
  strip.addEventListener('focusin', followFocus, listen);

  const sizes = new ResizeObserver(settle);
  for (const element of [strip, ...strip.children]) sizes.observe(element);

  const settleLater = () => {
    if (!events.signal.aborted) settle();
  };
  settle();
  queueMicrotask(settleLater);
  void document.fonts.ready.then(settleLater);

  return () => {
    events.abort();
    sizes.disconnect();
  };
}

const fadeWidth = (hidden: number) => `min(2.5rem, ${Math.max(0, Math.round(hidden))}px)`;
