import type { DvgShape, ImageShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { centreOf, shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { turnPoint } from '@dovrane/engines/graphics/shapes/resize.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { BoardPointer } from './pointer.ts';
import { replace } from './transform.ts';

/** How wide the eraser rubs, in pixels of the screen. */
const WIDTH = 24;

/** Rubs the picture away that lies under the pointer. */
export function beginErasing(board: BoardState, pointer: BoardPointer): void {
  const id = pointer.target?.closest('[data-shape-id]')?.getAttribute('data-shape-id') ?? '';
  const under = board.byId.get(id);
  // Where it was rubbed away before, nothing lies under the pointer any more.
  const shape = under?.kind === 'image' ? under : board.shapes.findLast(isAt(pointer.at));
  if (shape?.kind !== 'image' || shape.locked) return;
  board.gesture = { type: 'erase', id: shape.id };
  const stroke = { pts: [placeIn(shape, pointer.at)], w: WIDTH / board.zoom / shape.w };
  replace(board, { ...shape, erase: [...(shape.erase ?? []), stroke] });
}

export function eraseTo(board: BoardState, id: string, { at }: BoardPointer): void {
  const shape = board.byId.get(id);
  const stroke = shape?.kind === 'image' ? shape.erase?.at(-1) : undefined;
  if (shape?.kind !== 'image' || !shape.erase || !stroke) return;
  const pts = [...stroke.pts, placeIn(shape, at)];
  replace(board, { ...shape, erase: [...shape.erase.slice(0, -1), { ...stroke, pts }] });
}

const isAt =
  (at: Point) =>
  (shape: DvgShape): boolean => {
    if (shape.kind !== 'image' || shape.hidden) return false;
    const box = shapeBounds(shape);
    const { x, y } = turnPoint(at, centreOf(box), -(shape.rotation ?? 0));
    return x >= box.x && y >= box.y && x <= box.x + box.w && y <= box.y + box.h;
  };

/** In fractions of the picture's box, as if it were not turned. */
function placeIn(shape: ImageShape, at: Point): Point {
  const point = turnPoint(at, centreOf(shapeBounds(shape)), -(shape.rotation ?? 0));
  return { x: (point.x - shape.x) / shape.w, y: (point.y - shape.y) / shape.h };
}
