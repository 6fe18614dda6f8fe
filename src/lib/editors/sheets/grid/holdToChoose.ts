const HOLD_MS = 400;
const STILL = 10;

interface Held {
  /** Answers whether there is something to choose. */
  begin(finger: Touch): boolean;
  to(finger: Touch): void;
  end(): void;
}

/** A finger scrolls the cells; one that has held still chooses them from then on. */
export function holdToChoose(element: HTMLElement, { begin, to, end }: Held): () => void {
  const listening = new AbortController();
  let start: Touch | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isHeld = false;

  const stop = () => {
    clearTimeout(timer);
    if (isHeld) end();
    isHeld = false;
    start = undefined;
  };
  const listen = (
    type: 'touchstart' | 'touchmove' | 'touchend',
    act: (event: TouchEvent) => void,
  ) => element.addEventListener(type, act, { passive: false, signal: listening.signal });

  listen('touchstart', ({ touches }) => {
    stop();
    start = touches.length === 1 ? touches[0] : undefined;
    if (!start) return;
    const finger = start;
    timer = setTimeout(() => (isHeld = begin(finger)), HOLD_MS);
  });
  listen('touchmove', (event) => {
    const [finger] = event.touches;
    if (!start || !finger) return;
    const moved = Math.hypot(finger.clientX - start.clientX, finger.clientY - start.clientY);
    if (isHeld) {
      event.preventDefault();
      to(finger);
    } else if (moved > STILL) stop();
  });
  listen('touchend', (event) => {
    // It is no tap any more, which would choose one cell.
    if (isHeld) event.preventDefault();
    stop();
  });
  element.addEventListener('touchcancel', stop, { signal: listening.signal });
  element.addEventListener(
    'contextmenu',
    (event) => {
      if (start) event.preventDefault();
    },
    { signal: listening.signal },
  );
  return () => {
    stop();
    listening.abort();
  };
}
