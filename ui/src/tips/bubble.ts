/** The bubble can rise to the top layer and still hold on to its host. */
export const floats = () =>
  typeof HTMLElement !== 'undefined' &&
  'popover' in HTMLElement.prototype &&
  CSS.supports('anchor-name: --a') &&
  CSS.supports('position-area: top');

/** Attaches to a tip's bubble and follows pointer and focus over the host around it. */
export function bubble(tip: HTMLElement) {
  const host = tip.parentElement;
  if (!host) return;
  const top = tip.popover === 'manual';
  let over = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wanted = () => over || host.matches(':focus-within');
  const isOpen = () => top && tip.matches(':popover-open');

  function settle() {
    clearTimeout(timer);
    timer = setTimeout(() => {
      if (!tip.isConnected) return;
      if (!wanted()) hide();
      else if (!top) keepOnScreen(tip);
      else if (!isOpen()) tip.showPopover();
    });
  }

  function hide() {
    removeEventListener('keydown', dismiss, true);
    if (isOpen()) tip.hidePopover();
  }

  // Seen before anyone can stop it, and left to whoever else closes on Escape.
  function dismiss(event: KeyboardEvent) {
    if (event.key === 'Escape') host?.setAttribute('data-dismissed', '');
  }

  function engage(event: Event) {
    if (event.type === 'pointerenter') over = true;
    addEventListener('keydown', dismiss, true);
    settle();
  }

  function release(event: Event) {
    if (event.type === 'pointerleave') over = false;
    host?.removeAttribute('data-dismissed');
    settle();
  }

  const events = new AbortController();
  const listen = { signal: events.signal };
  host.addEventListener('pointerenter', engage, listen);
  host.addEventListener('focusin', engage, listen);
  host.addEventListener('pointerleave', release, listen);
  host.addEventListener('focusout', release, listen);

  return () => {
    events.abort();
    clearTimeout(timer);
    hide();
  };
}

/** Without anchoring, a bubble near the edge of the screen is moved back onto it. */
function keepOnScreen(tip: HTMLElement) {
  tip.style.removeProperty('--tip-shift');
  const { left, right } = tip.getBoundingClientRect();
  const shift = left < 8 ? 8 - left : Math.min(0, document.documentElement.clientWidth - 8 - right);
  if (shift) tip.style.setProperty('--tip-shift', `${shift}px`);
}
