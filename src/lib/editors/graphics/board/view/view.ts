import type { Box, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import type { BoardState } from '../state/boardState.svelte.ts';

const [SMALLEST, LARGEST] = [0.02, 32];
/** Around what is fitted into the view, in pixels. */
const MARGIN = 40;

/** A point of the surface, in pixels, as a point of the drawing. */
export const toScene = ({ pan, zoom }: BoardState, { x, y }: Point): Point => ({
  x: (x - pan.x) / zoom,
  y: (y - pan.y) / zoom,
});

export const toSurface = ({ pan, zoom }: BoardState, { x, y }: Point): Point => ({
  x: pan.x + x * zoom,
  y: pan.y + y * zoom,
});

/** Nearer or further; what stands at `at` stays there. */
export function zoomAt(board: BoardState, factor: number, at = middleOf(board)): void {
  const zoom = Math.min(LARGEST, Math.max(SMALLEST, board.zoom * factor));
  const { x, y } = toScene(board, at);
  board.zoom = zoom;
  board.pan = { x: at.x - x * zoom, y: at.y - y * zoom };
}

/** As large as the view allows, but never above its own size. */
export function fitBox(board: BoardState, box: Box): void {
  const { x, y, w, h } = box;
  const { size } = board;
  const room = { w: Math.max(1, size.w - 2 * MARGIN), h: Math.max(1, size.h - 2 * MARGIN) };
  const zoom = Math.max(SMALLEST, Math.min(1, room.w / Math.max(w, 1), room.h / Math.max(h, 1)));
  board.zoom = zoom;
  // Between two pixels the edges of a board would be blurred.
  const middle = (room: number, from: number, length: number) =>
    Math.round(room / 2 - (from + length / 2) * zoom);
  board.pan = { x: middle(size.w, x, w), y: middle(size.h, y, h) };
  board.fitted = { box, pan: board.pan };
}

/** What was fitted into the view, as long as nobody has moved it since. */
export const fittedBox = ({ fitted, pan }: BoardState): Box | undefined =>
  fitted?.pan === pan ? fitted.box : undefined;

const middleOf = ({ size }: BoardState) => ({ x: size.w / 2, y: size.h / 2 });
