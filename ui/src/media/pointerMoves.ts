import type { Point } from './view.ts';

interface Moves {
  /** The pointers have moved together, in px. */
  move: (by: Point) => void;
  /** Two fingers have spread by a factor, or closed in; the point lies between them, on the page. */
  spread: (factor: number, at: Point) => void;
  /** The first pointer is down, or the last one is up. */
  hold: (held: boolean) => void;
}

/** Follows what a mouse, a pen or fingers do with a surface that takes all gestures for itself. */
export function pointerMoves({ move, spread, hold }: Moves): (surface: HTMLElement) => () => void {
  return (surface) => {
    const down = new Map<number, Point>();
    const listening = new AbortController();
    const { signal } = listening;

    function press(event: PointerEvent) {
      if (event.button !== 0) return;
      surface.setPointerCapture(event.pointerId);
      down.set(event.pointerId, placeOf(event));
      if (down.size === 1) hold(true);
    }

    function follow(event: PointerEvent) {
      if (!down.has(event.pointerId)) return;
      const before = [...down.values()];
      down.set(event.pointerId, placeOf(event));
      const after = [...down.values()];
      const [from, to] = [middleOf(before), middleOf(after)];
      move({ x: to.x - from.x, y: to.y - from.y });
      const apart = distance(before);
      if (apart > 0) spread(distance(after) / apart, to);
    }

    function release(event: PointerEvent) {
      if (down.delete(event.pointerId) && down.size === 0) hold(false);
    }

    surface.addEventListener('pointerdown', press, { signal });
    surface.addEventListener('pointermove', follow, { signal });
    surface.addEventListener('pointerup', release, { signal });
    surface.addEventListener('pointercancel', release, { signal });
    return () => listening.abort();
  };
}

const placeOf = ({ clientX, clientY }: PointerEvent): Point => ({ x: clientX, y: clientY });

function middleOf(points: readonly Point[]): Point {
  const sum = points.reduce((a, b) => ({ x: a.x + b.x, y: a.y + b.y }));
  return { x: sum.x / points.length, y: sum.y / points.length };
}

/** Between the first two; 0 when there is only one. */
function distance([a, b]: readonly Point[]): number {
  return a && b ? Math.hypot(a.x - b.x, a.y - b.y) : 0;
}
