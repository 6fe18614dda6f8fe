import type { DvgShape, Point } from '../scene/shapes.ts';
import { centreOf, shapeBounds } from '../shapes/bounds.ts';
import { turnPoint } from '../shapes/resize.ts';

/** The sides and corners by which a box is made larger, clockwise, and where they stand on it. */
const HANDLES: readonly (readonly [name: string, x: number, y: number])[] = [
  ['n', 0.5, 0],
  ['ne', 1, 0],
  ['e', 1, 0.5],
  ['se', 1, 1],
  ['s', 0.5, 1],
  ['sw', 0, 1],
  ['w', 0, 0.5],
  ['nw', 0, 0],
];

export interface PlacedHandle {
  handle: string;
  at: Point;
}

/** Of shapes that can be made larger and smaller; others have none. */
export function handlesOf(shape: DvgShape): PlacedHandle[] {
  if (shape.locked || !['rect', 'ellipse', 'pen', 'image'].includes(shape.kind)) return [];
  const box = shapeBounds(shape);
  return HANDLES.map(([handle, x, y]) => {
    const at = { x: box.x + x * box.w, y: box.y + y * box.h };
    return { handle, at: turnPoint(at, centreOf(box), shape.rotation ?? 0) };
  });
}

/** Points the way in which a handle can be moved, also on a shape that is turned. */
export function cursorOf(handle: string, rotation = 0): string | null {
  const at = HANDLES.findIndex(([name]) => name === handle);
  if (at < 0) return null;
  const turned = (at + Math.round(rotation / 45) + 8 * 45) % HANDLES.length;
  return `${HANDLES[turned]?.[0]}-resize`;
}
