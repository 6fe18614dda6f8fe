const CONTROL = 'a[href], button';

/**
 * For the element around rows that go, or move elsewhere, as they are acted on. The focus would be
 * lost with them, and whoever uses the keyboard would begin at the top of the page again: it goes to
 * what had it before, else with the row to its new place, else to what stands beside it.
 */
export function keepsFocus(around: HTMLElement): () => void {
  let last: Element | undefined;
  let near: (Element | null | undefined)[] = [];
  /** Where the row leads, by which it is known again elsewhere. */
  let href: string | null | undefined;

  function remember({ target, relatedTarget }: FocusEvent) {
    if (!(target instanceof Element)) return;
    const row = target.closest('li, [role="listitem"]');
    // A name may be asked for here by something elsewhere on the page.
    const before = target.matches('input') && relatedTarget instanceof Element && relatedTarget;
    near = [before || last, row, row?.nextElementSibling, row?.previousElementSibling, around];
    last = target;
    // Not that of a group, which is a row with others in it.
    href = row?.querySelector('li') ? null : row?.querySelector('a')?.getAttribute('href');
  }

  function restore() {
    if (!last || last.isConnected || document.activeElement !== document.body) return;
    const [before, ...beside] = near;
    const place = [before, movedRow(), ...beside].find((one) => one?.isConnected);
    const control = place?.matches(CONTROL) ? place : place?.querySelector(CONTROL);
    if (control instanceof HTMLElement) control.focus({ preventScroll: true });
  }

  function movedRow(): Element | undefined {
    const links = href ? [...around.querySelectorAll('a')] : [];
    return links.findLast((link) => link.getAttribute('href') === href);
  }

  around.addEventListener('focusin', remember);
  const changes = new MutationObserver(restore);
  changes.observe(around, { childList: true, subtree: true });
  return () => {
    around.removeEventListener('focusin', remember);
    changes.disconnect();
  };
}
