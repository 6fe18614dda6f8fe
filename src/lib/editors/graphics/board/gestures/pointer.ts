import type { Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { toScene } from '../view/view.ts';
import type { BoardState } from '../state/boardState.svelte.ts';

/** What gestures need to know of a pointer. */
export interface BoardPointer {
  /** In the units of the drawing. */
  at: Point;
  /** In pixels of the surface. */
  view: Point;
  target: Element | null;
  shift: boolean;
  alt: boolean;
  isDown: boolean;
  isTouch: boolean;
  /** The middle button moves the view, whatever the tool. */
  pans: boolean;
}

export function pointerOf(
  board: BoardState,
  event: PointerEvent | MouseEvent,
  surface: Element,
): BoardPointer {
  const { left, top } = surface.getBoundingClientRect();
  const view = { x: event.clientX - left, y: event.clientY - top };
  return {
    at: toScene(board, view),
    view,
    target: event.target instanceof Element ? event.target : null,
    shift: event.shiftKey,
    alt: event.altKey,
    isDown: (event.buttons & 1) !== 0,
    isTouch: event instanceof PointerEvent && event.pointerType === 'touch',
    pans: event.button === 1,
  };
}
