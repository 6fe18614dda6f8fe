import type { BoardState } from '../state/boardState.svelte.ts';
import { zoomAt } from '../view/view.ts';
import type { Pinch } from './pinchTracker.ts';

/** Two fingers move the view and bring it nearer. */
export function followPinch(
  board: BoardState,
  { from, to, factor }: Pinch,
  surface: Element,
): void {
  const { left, top } = surface.getBoundingClientRect();
  board.pan = { x: board.pan.x + to.x - from.x, y: board.pan.y + to.y - from.y };
  zoomAt(board, factor, { x: to.x - left, y: to.y - top });
}

/** A listener of its own, since the page would scroll under a passive one. */
export function movesByWheel(board: BoardState, surface: HTMLElement): () => void {
  const events = new AbortController();
  const wheel = (event: WheelEvent) => {
    event.preventDefault();
    const { left, top } = surface.getBoundingClientRect();
    const lines = event.deltaMode === WheelEvent.DOM_DELTA_LINE ? 16 : 1;
    const [dx, dy] = [event.deltaX * lines, event.deltaY * lines];
    if (event.ctrlKey || event.metaKey) {
      const at = { x: event.clientX - left, y: event.clientY - top };
      zoomAt(board, Math.exp(-Math.max(-60, Math.min(60, dy)) / 120), at);
    } else if (event.shiftKey && dx === 0) board.pan = { ...board.pan, x: board.pan.x - dy };
    else board.pan = { x: board.pan.x - dx, y: board.pan.y - dy };
  };
  surface.addEventListener('wheel', wheel, { passive: false, signal: events.signal });
  return () => events.abort();
}
