const CONTROL = 'a[href], button';

/**
 * For the element around rows that go, or move elsewhere, as they are acted on. The focus would be
 * lost with them, and whoever uses the keyboard would begin at the top of the page again: it goes to
 * what had it before, or stands beside it.
 */
export function keepsFocus(around: HTMLElement): () => void {
  let last: Element | undefined;
  let near: (Element | null | undefined)[] = [];

  function remember({ target }: FocusEvent) {
    if (!(target instanceof Element)) return;
    const row = target.closest('li, [role="listitem"]');
    near = [last, row, row?.nextElementSibling, row?.previousElementSibling, around];
    last = target;
  }

  function restore() {
    if (!last || last.isConnected || document.activeElement !== document.body) return;
    const place = near.find((one) => one?.isConnected);
    const control = place?.matches(CONTROL) ? place : place?.querySelector(CONTROL);
    if (control instanceof HTMLElement) control.focus({ preventScroll: true });
  }

  around.addEventListener('focusin', remember);
  const changes = new MutationObserver(restore);
  changes.observe(around, { childList: true, subtree: true });
  return () => {
    around.removeEventListener('focusin', remember);
    changes.disconnect();
  };
}
