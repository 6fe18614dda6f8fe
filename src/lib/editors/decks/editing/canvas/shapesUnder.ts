import { middleOf } from '@dovrane/engines/deck/draw/places.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import { endsOf, frameOf } from './handles.ts';
import { isHidden, isLine, isPlaced, type PlacedShape } from './shapeKinds.ts';
import { turnedAbout, type Point } from './turning.ts';

/** The shapes at a point, the topmost first. `near` is how close is close enough to a line. */
export function shapesUnder(scene: SlideScene, point: Point, near: number): number[] {
  return scene.shapes
    .flatMap((shape, order) =>
      isPlaced(shape) && !isHidden(scene, shape) && isUnder(shape, point, near) ? order : [],
    )
    .toReversed();
}

function isUnder(shape: PlacedShape, point: Point, near: number): boolean {
  if (isLine(shape)) {
    const [start, end] = endsOf(frameOf(shape));
    return distance(point, start, end) <= near;
  }
  const { x, y, w, h, rot = 0 } = shape;
  const [atX, atY] = turnedAbout(point, middleOf(shape), -rot);
  // Something very thin can be taken too.
  const [wide, high] = [w, h].map((length) => Math.max(0, near - length / 2));
  return (
    atX >= x - (wide ?? 0) &&
    atX <= x + w + (wide ?? 0) &&
    atY >= y - (high ?? 0) &&
    atY <= y + h + (high ?? 0)
  );
}

/** From a point to a line. */
function distance([x, y]: Point, [x1, y1]: Point, [x2, y2]: Point): number {
  const [dx, dy] = [x2 - x1, y2 - y1];
  const length = dx * dx + dy * dy;
  const share = length > 0 ? ((x - x1) * dx + (y - y1) * dy) / length : 0;
  const along = Math.min(1, Math.max(0, share));
  return Math.hypot(x - x1 - along * dx, y - y1 - along * dy);
}
