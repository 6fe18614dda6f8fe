/** How much wider than its room a strip must be to be marked as spilling; less is hardly seen. */
const SPILL = 48;

/**
 * Attaches to a strip of tabs: brings the end of the current tab into view whenever something changes its size, and marks
 * the strip with `data-spills` while much of it lies outside.
 */
export function keepTabInView(strip: HTMLElement): () => void {
  function settle() {
    strip.toggleAttribute('data-spills', strip.scrollWidth - strip.clientWidth > SPILL);
    const tab = strip.querySelector('[aria-current]');
    if (!tab) return;
    const room = Number.parseFloat(getComputedStyle(strip).paddingInlineEnd) || 0;
    const start = tab.getBoundingClientRect().left - strip.getBoundingClientRect().left;
    const end = start + tab.getBoundingClientRect().width;
    const visible = strip.clientWidth - room;
    if (start < 0 || end > visible)
      strip.scrollLeft = Math.max(0, strip.scrollLeft + end - visible);
  }

  // The border box: the padding of a spilling strip is no change of its size.
  const sizes = new ResizeObserver(settle);
  for (const element of [strip, ...strip.children]) sizes.observe(element, { box: 'border-box' });
  return () => sizes.disconnect();
}
