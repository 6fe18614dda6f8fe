const REACHABLE = 'a[href], button, input, select, textarea, summary, [tabindex]';

/** Attaches to what scrolls: where nothing in it takes the focus, it does so itself, for the arrow keys. */
export function scrollsByKey(scroller: HTMLElement): () => void {
  const size = new ResizeObserver(() => {
    const scrolls = scroller.scrollHeight > scroller.clientHeight;
    if (scrolls && !scroller.querySelector(REACHABLE)) scroller.tabIndex = 0;
    else scroller.removeAttribute('tabindex');
  });
  for (const element of [scroller, ...scroller.children]) size.observe(element);
  return () => size.disconnect();
}
