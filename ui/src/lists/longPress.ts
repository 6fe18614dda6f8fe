export const LONG_PRESS_MS = 500;
export const LONG_PRESS_SLOP_PX = 10;

/**
 * Attaches to an element that can be held with a finger. The click and the context menu that a browser makes of the same
 * press do not reach what is in it. `held` is told where on the screen.
 */
export function longPress(held: (at: { x: number; y: number }) => void) {
  return (element: HTMLElement): (() => void) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let fired = false;
    let start = { x: 0, y: 0 };

    function press({ pointerType, clientX: x, clientY: y }: PointerEvent) {
      stop();
      fired = false;
      if (pointerType !== 'touch') return;
      start = { x, y };
      timer = setTimeout(fire, LONG_PRESS_MS);
    }

    function fire() {
      stop();
      fired = true;
      held(start);
    }

    function stop() {
      clearTimeout(timer);
      timer = undefined;
    }

    function move({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - start.x, clientY - start.y) > LONG_PRESS_SLOP_PX) stop();
    }

    function swallow(event: Event) {
      // Some systems lose patience earlier: their menu says that the finger has been held.
      if (event.type === 'contextmenu' && timer !== undefined) fire();
      if (!fired) return;
      event.preventDefault();
      event.stopPropagation();
      if (event.type === 'click') fired = false;
    }

    const events = new AbortController();
    const { signal } = events;
    element.addEventListener('pointerdown', press, { signal });
    element.addEventListener('pointermove', move, { signal });
    element.addEventListener('pointerup', stop, { signal });
    element.addEventListener('pointercancel', stop, { signal });
    element.addEventListener('click', swallow, { signal, capture: true });
    element.addEventListener('contextmenu', swallow, { signal, capture: true });

    return () => {
      stop();
      events.abort();
    };
  };
}
