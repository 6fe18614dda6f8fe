import { leavesTheProduct } from '../links/outward.ts';

interface Held {
  readonly url: string;
  readonly icon?: string | undefined;
}

/** Holds the clicks that would lead out of the product, until the person has said so. */
export class LeaveCheck {
  /** Where the last held click leads; `Leaving` asks about it while `open`. */
  held = $state.raw<Held>();
  open = $state(false);

  /** `asks`: there are words to ask with. Any other click than a plain one goes on: it was meant. */
  check(event: MouseEvent, url: string, asks: boolean, icon?: string): void {
    if (!asks || !isPlain(event) || !leadsElsewhere(url)) return;
    event.preventDefault();
    this.held = { url, icon };
    this.open = true;
  }
}

function isPlain(event: MouseEvent): boolean {
  const { button, ctrlKey, metaKey, shiftKey, altKey, defaultPrevented } = event;
  return button === 0 && !(ctrlKey || metaKey || shiftKey || altKey || defaultPrevented);
}

/** A page of the product may also be written with its host. */
function leadsElsewhere(url: string): boolean {
  if (!leavesTheProduct(url)) return false;
  try {
    return new URL(url, location.href).origin !== location.origin;
  } catch {
    return true;
  }
}
