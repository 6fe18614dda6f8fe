const OWN = 'a, button, input, select, textarea, label, summary, [role="button"], [popover]';

/**
 * Attaches to rows whose name can be pressed anywhere in the row: what lies above the name, to be used or to show a
 * tooltip, hands the clicks that it has no use for to the name.
 */
export function passClicks(rows: HTMLElement): () => void {
  function pass(event: MouseEvent) {
    const { target } = event;
    if (!(target instanceof Element) || target.closest(OWN)) return;
    const name = target.closest('.ol-above')?.closest('.ol-row')?.querySelector('.ol-press');
    if (!name) return;
    event.stopPropagation();
    name.dispatchEvent(new MouseEvent('click', event));
  }

  rows.addEventListener('click', pass, true);
  return () => rows.removeEventListener('click', pass, true);
}
