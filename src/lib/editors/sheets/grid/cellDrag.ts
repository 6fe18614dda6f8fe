/** Near the edge, the cells scroll on under the pointer, the faster the further it goes. */
const EDGE = 16;
/** Of what the pointer is beyond the edge, in each frame. */
const PACE = 0.3;
/** Whoever presses a cell at the edge does not drag yet. */
const STILL = 4;

interface Point {
  clientX: number;
  clientY: number;
}

interface Cells {
  /** What is seen of them, on the screen. */
  box(): Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>;
  scrollBy(across: number, down: number): void;
  /** The pointer is over another place of them. */
  reach(point: Point): void;
}

/** Follows a pointer or finger that chooses cells, once in each frame, until it is let go. */
export function dragCells(start: Point, { box, scrollBy, reach }: Cells) {
  let at = start;
  let isDragged = false;
  let frame = requestAnimationFrame(follow);

  function follow() {
    frame = requestAnimationFrame(follow);
    isDragged ||= Math.hypot(at.clientX - start.clientX, at.clientY - start.clientY) > STILL;
    if (!isDragged) return;
    const { left, top, right, bottom } = box();
    const across = beyond(at.clientX, left, right);
    const down = beyond(at.clientY, top, bottom);
    if (across !== 0 || down !== 0) scrollBy(across * PACE, down * PACE);
    const within = (value: number, from: number, to: number) =>
      Math.max(from, Math.min(value, to - 1));
    reach({ clientX: within(at.clientX, left, right), clientY: within(at.clientY, top, bottom) });
  }

  return {
    to: (point: Point) => (at = { clientX: point.clientX, clientY: point.clientY }),
    end: () => cancelAnimationFrame(frame),
  };
}

const beyond = (at: number, from: number, to: number) =>
  Math.min(0, at - from - EDGE) + Math.max(0, at - to + EDGE);
