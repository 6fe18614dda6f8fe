let canFloat: boolean | undefined;

/** The bubble can rise to the top layer and still hold on to its host. */
export function floats(): boolean {
  canFloat ??=
    typeof HTMLElement !== 'undefined' &&
    'popover' in HTMLElement.prototype &&
    CSS.supports('anchor-name: --a') &&
    CSS.supports('position-area: top');
  return canFloat;
}

const followed = new WeakSet<Element>();

/**
 * For the first pointer over a tip's host, or the first focus in it: from then on the bubble follows
 * both. A page has many tips, and most are never asked for.
 */
export function follow(event: Event & { currentTarget: HTMLElement }): void {
  const host = event.currentTarget;
  if (followed.has(host)) return;
  followed.add(host);
  followHost(host, event);
}

function followHost(host: HTMLElement, first: Event): void {
  let over = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wanted = () => over || host.matches(':focus-within');

  function settle() {
    clearTimeout(timer);
    timer = setTimeout(() => {
      const tip = host.querySelector<HTMLElement>(':scope > [data-dv-tip]');
      const isWanted = host.isConnected && wanted();
      if (!isWanted) removeEventListener('keydown', dismiss, true);
      if (!tip?.isConnected) return;
      if (tip.popover === 'manual') tip.togglePopover(isWanted);
      else if (isWanted) keepOnScreen(tip);
    });
  }

  // Seen before anyone can stop it, and left to whoever else closes on Escape.
  function dismiss(event: KeyboardEvent) {
    // A host that was taken away is told of neither pointer nor focus.
    if (!host.isConnected) removeEventListener('keydown', dismiss, true);
    else if (event.key === 'Escape') host.setAttribute('data-dismissed', '');
  }

  function engage(event: Event) {
    if (event.type !== 'focusin') over = true;
    addEventListener('keydown', dismiss, true);
    settle();
  }

  function release(event: Event) {
    if (event.type === 'pointerleave') over = false;
    if (!over) host.removeAttribute('data-dismissed');
    settle();
  }

  host.addEventListener('pointerenter', engage);
  host.addEventListener('focusin', engage);
  host.addEventListener('pointerleave', release);
  host.addEventListener('focusout', release);
  // The menu that opens there would lie over it, and takes the focus away.
  host.addEventListener('contextmenu', () => host.setAttribute('data-dismissed', ''));
  engage(first);
}

/** Without anchoring, a bubble near the edge of the screen is moved back onto it. */
function keepOnScreen(tip: HTMLElement) {
  tip.style.removeProperty('--tip-shift');
  const { left, right } = tip.getBoundingClientRect();
  const shift = left < 8 ? 8 - left : Math.min(0, document.documentElement.clientWidth - 8 - right);
  if (shift) tip.style.setProperty('--tip-shift', `${shift}px`);
}
