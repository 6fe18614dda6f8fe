const FOCUSABLE =
  'a[href], button:not(:disabled), input:not(:disabled), select:not(:disabled), textarea:not(:disabled), [tabindex]:not([tabindex="-1"])';

/** While something stands over the lesson, keys stay within it; when it goes, the focus goes back to where it was. */
export function focusTrap(node: HTMLElement): () => void {
  const before = document.activeElement;
  const within = () =>
    [...node.querySelectorAll<HTMLElement>(FOCUSABLE)].filter((one) => one.checkVisibility());
  within()[0]?.focus({ preventScroll: true });

  function keep(event: KeyboardEvent) {
    if (event.key !== 'Tab') return;
    const all = within();
    const at = all.findIndex((one) => one === document.activeElement);
    const isLeaving = event.shiftKey ? at <= 0 : at === -1 || at === all.length - 1;
    if (!isLeaving) return;
    event.preventDefault();
    all.at(event.shiftKey ? -1 : 0)?.focus();
  }
  node.addEventListener('keydown', keep);

  return () => {
    node.removeEventListener('keydown', keep);
    // Only then can what stood behind it be reached again.
    queueMicrotask(() => {
      if (before instanceof HTMLElement) before.focus({ preventScroll: true });
    });
  };
}
