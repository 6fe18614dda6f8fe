import { writePathData } from '../paths/pathData.ts';
import { placedPath } from '../paths/placedPath.ts';
import type { PathShape } from '../scene/shapes.ts';
import { shapeBounds } from '../shapes/bounds.ts';

/** A path that was made larger or smaller has a line as wide as before, and as wide along as across. */
export function resizedPath(shape: PathShape): PathShape {
  const { d, sx, sy, strokeWidth } = shape;
  if (sx === 1 && sy === 1) return shape;
  // Arcs stay what they are only in their own measure.
  if (/a/i.test(d)) {
    const factor = Math.sqrt(Math.abs(sx * sy)) || 1;
    return { ...shape, strokeWidth: strokeWidth / factor };
  }
  const placed = { d: writePathData(placedPath(shape)), bbox: shapeBounds(shape) };
  return { ...shape, ...placed, sx: 1, sy: 1, tx: 0, ty: 0 };
}
