import type { PathShape, Point } from '../scene/shapes.ts';
import { centreOf, shapeBounds } from '../shapes/bounds.ts';
import { turnPoint } from '../shapes/resize.ts';
import type { PathAnchor, Subpath } from './path.ts';
import { parsePathData } from './pathData.ts';

/** The path of a shape where it stands in the drawing, before the shape is turned. */
export const placedPath = ({ d, sx, sy, tx, ty }: PathShape): Subpath[] =>
  mapPath(parsePathData(d), ({ x, y }) => ({ x: x * sx + tx, y: y * sy + ty }));

/** The same, turned as the shape is. */
export function turnedPath(shape: PathShape): Subpath[] {
  const { rotation = 0 } = shape;
  const centre = centreOf(shapeBounds(shape));
  return mapPath(placedPath(shape), (point) => turnPoint(point, centre, rotation));
}

export function mapPath(subpaths: readonly Subpath[], map: (point: Point) => Point): Subpath[] {
  const place = (anchor: PathAnchor): PathAnchor => ({
    ...map(anchor),
    ...(anchor.cin && { cin: map(anchor.cin) }),
    ...(anchor.cout && { cout: map(anchor.cout) }),
  });
  return subpaths.map(({ anchors, closed }) => ({ anchors: anchors.map(place), closed }));
}
