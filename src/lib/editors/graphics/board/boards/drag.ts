import type { DragPhase } from '../commands/boards.ts';

/** Below this many pixels a press is a click. */
const CLICK = 4;

/** Tells how far a pressed pointer has gone, in units of the drawing. */
export function followDrag(
  press: PointerEvent,
  zoom: number,
  onmove: (dx: number, dy: number, phase: DragPhase) => void,
  least = CLICK,
): void {
  const element = press.currentTarget;
  if (!(element instanceof Element)) return;
  element.setPointerCapture(press.pointerId);
  const listeners = new AbortController();
  const { signal } = listeners;
  let hasBegun = least === 0;
  const tell = (event: PointerEvent, phase: DragPhase) => {
    const [dx, dy] = [event.clientX - press.clientX, event.clientY - press.clientY];
    hasBegun ||= Math.hypot(dx, dy) >= least;
    if (hasBegun) onmove(dx / zoom, dy / zoom, phase);
  };
  const on = (name: 'pointermove' | 'pointerup' | 'pointercancel', phase: DragPhase) =>
    element.addEventListener(
      name,
      (event) => {
        if (!(event instanceof PointerEvent) || event.pointerId !== press.pointerId) return;
        if (phase !== 'move') listeners.abort();
        if (phase === 'move' || hasBegun) tell(event, phase);
      },
      { signal },
    );
  on('pointermove', 'move');
  on('pointerup', 'end');
  on('pointercancel', 'cancel');
}
