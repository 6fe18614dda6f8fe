/** What opens takes the focus, and gives it back when it goes. */
export function holdFocus(node: HTMLElement): () => void {
  const before = document.activeElement;
  node.querySelector<HTMLElement>('button, a[href], input')?.focus({ preventScroll: true });
  return () => {
    // Only then can what stood behind it be reached again.
    queueMicrotask(() => {
      if (before instanceof HTMLElement) before.focus({ preventScroll: true });
    });
  };
}
