/** A hand is never quite still: less is a press. */
const STILL = 4;

/** Tells of each move until the pointer is let go, once it has really moved. */
export function followPointer(
  { clientX, clientY }: PointerEvent,
  move: (event: PointerEvent) => void,
  end: () => void = () => {},
): void {
  const ends = new AbortController();
  const { signal } = ends;
  let hasMoved = false;
  const follow = (event: PointerEvent) => {
    hasMoved ||= Math.hypot(event.clientX - clientX, event.clientY - clientY) >= STILL;
    if (hasMoved) move(event);
  };
  const letGo = () => {
    ends.abort();
    end();
  };
  window.addEventListener('pointermove', follow, { signal });
  window.addEventListener('pointerup', letGo, { signal });
  window.addEventListener('pointercancel', letGo, { signal });
}
