/** Farther is no tap. */
const SWIPE = 40;

/** What a press beside links and buttons does, and a finger that wipes to a side. */
export const freePlace =
  ({ next, previous }: { next: () => void; previous: () => void }) =>
  (element: HTMLElement) => {
    let from: { x: number; y: number } | undefined;
    let isWiped = false;
    const stop = new AbortController();
    const { signal } = stop;
    element.addEventListener(
      'pointerdown',
      ({ clientX: x, clientY: y, pointerType, isPrimary, target }) => {
        const isTaken = target instanceof Element && target.closest('[data-own-swipes]');
        from = pointerType === 'mouse' || !isPrimary || isTaken ? undefined : { x, y };
        isWiped = false;
      },
      { signal },
    );
    element.addEventListener(
      'pointerup',
      ({ clientX, clientY }) => {
        if (!from) return;
        const [across, down] = [clientX - from.x, clientY - from.y];
        from = undefined;
        if (Math.abs(across) < SWIPE || Math.abs(across) < Math.abs(down)) return;
        isWiped = true;
        if (across < 0) next();
        else previous();
      },
      { signal },
    );
    element.addEventListener(
      'click',
      ({ target }) => {
        const isTaken =
          target instanceof Element && target.closest('a, button, [data-own-presses]');
        if (!isWiped && !isTaken) next();
      },
      { signal },
    );
    return () => stop.abort();
  };
