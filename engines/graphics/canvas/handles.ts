import type { Box, DvgShape, Point } from '../scene/shapes.ts';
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

/** The name of the handle by which a shape is turned. */
export const KNOB = 'turn';
const KNOB_DISTANCE = 24;

/** Above the middle of a shape's box, from which a line leads there; `pixel` is one of the page, in units of the drawing. */
export function knobOf(shape: DvgShape, box: Box, pixel: number): [Point, Point] | undefined {
  const { kind, locked, rotation = 0 } = shape;
  const isLine = kind === 'line' || kind === 'arrow';
  if (locked || isLine || (kind === 'text' && shape.pathId !== undefined)) return undefined;
  const centre = centreOf(shapeBounds(shape));
  const above = (distance: number) =>
    turnPoint({ x: box.x + box.w / 2, y: box.y - distance }, centre, rotation);
  return [above(0), above(KNOB_DISTANCE * pixel)];
}

/** Points the way in which a handle can be moved, also on a shape that is turned. */
export function cursorOf(handle: string, rotation = 0): string | null {
  if (handle === KNOB) return 'grab';
  const at = HANDLES.findIndex(([name]) => name === handle);
  if (at < 0) return null;
  const turned = (at + Math.round(rotation / 45) + 8 * 45) % HANDLES.length;
  return `${HANDLES[turned]?.[0]}-resize`;
}
