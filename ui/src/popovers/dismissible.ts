type Close = (() => void) | null;

interface Layer {
  element: HTMLElement;
  close: () => void;
}

/** The open layers of the page, the newest last. */
const layers: Layer[] = [];
let listening = false;

/**
 * Closes a floating layer that is no platform popover: Escape closes the newest one, a press outside closes each.
 * `close` is null while the layer is closed. Used as an action: `use:dismissible={close}`.
 */
export function dismissible(element: HTMLElement, close: Close) {
  if (!listening) document.addEventListener('keydown', closeNewest, true);
  listening = true;

  function update(next: Close) {
    const layer = layers.find((one) => one.element === element);
    if (layer && next) layer.close = next;
    else if (layer) layers.splice(layers.indexOf(layer), 1);
    else if (next) layers.push({ element, close: next });
  }

  function press({ target }: Event) {
    if (target instanceof Node && element.contains(target)) return;
    layers.find((layer) => layer.element === element)?.close();
  }

  update(close);
  // A frame later, so that the press which opened the layer does not close it.
  const frame = requestAnimationFrame(() => document.addEventListener('pointerdown', press, true));

  return {
    update,
    destroy() {
      cancelAnimationFrame(frame);
      document.removeEventListener('pointerdown', press, true);
      update(null);
    },
  };
}

function closeNewest(event: KeyboardEvent) {
  const newest = layers.at(-1);
  if (event.key !== 'Escape' || !newest || isForAnother(event.target, newest.element)) return;
  event.preventDefault();
  event.stopPropagation();
  newest.close();
}

/** Escape belongs to a dialog that it was pressed in, and to a popover that opened after the layer. */
function isForAnother(target: EventTarget | null, layer: HTMLElement): boolean {
  const dialog = target instanceof Element && target.closest('dialog[open]');
  if (dialog && !dialog.contains(layer)) return true;
  return [...document.querySelectorAll<HTMLElement>(':popover-open')].some(
    (popover) => popover.popover === 'auto' && !popover.contains(layer),
  );
}
