/** Remembers where the focus is; the function it gives leads back there, unless the focus has gone elsewhere. */
export function returnFocus(): () => void {
  const before = document.activeElement;
  return () => {
    const lost = !document.activeElement || document.activeElement === document.body;
    if (lost && before instanceof HTMLElement) standIn(before)?.focus({ preventScroll: true });
  };
}

/** A popover closes when a dialog opens; its trigger then stands for what is in it. */
function standIn(element: HTMLElement): HTMLElement | null {
  const panel = element.closest('[popover]:not(:popover-open)');
  if (!panel) return element;
  const trigger = document.querySelector<HTMLElement>(`[popovertarget="${CSS.escape(panel.id)}"]`);
  return trigger && !panel.contains(trigger) ? standIn(trigger) : null;
}
