/** Whether the content is longer than its box; a pixel more is only rounding. */
export function overflows(clientSize: number, scrollSize: number): boolean {
  return scrollSize > clientSize + 1;
}

/** Attaches to an element that may scroll: while there is something to scroll, the keyboard can reach it. */
export function scrollReach(element: HTMLElement): () => void {
  function check() {
    const { clientWidth, scrollWidth, clientHeight, scrollHeight } = element;
    const scrolls = overflows(clientWidth, scrollWidth) || overflows(clientHeight, scrollHeight);
    if (scrolls) element.tabIndex = 0;
    else element.removeAttribute('tabindex');
  }

  // It also tells the first sizes, once the page is laid out anyway.
  const sizes = new ResizeObserver(check);
  sizes.observe(element);
  if (element.firstElementChild) sizes.observe(element.firstElementChild);
  let watching = true;
  if (document.fonts.status === 'loading') {
    void document.fonts.ready.then(() => watching && check());
  }
  return () => {
    watching = false;
    sizes.disconnect();
  };
}
