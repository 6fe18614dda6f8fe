import { isFillable } from '../scene/fillable.ts';
import type { DvgShape, PathShape } from '../scene/shapes.ts';
import { pathShapeFrom, subpathsOf } from './pathShape.ts';
import { isArea, openRing, shapePolygons, signedArea, type Ring } from './rings.ts';

/** The shape, larger by a distance on every side; below 0, smaller. */
export function offsetShape(shape: DvgShape, distance: number, id: string): PathShape | null {
  if (!isFillable(shape)) return null;
  const rings = shapePolygons(shape).map(openRing).filter(isArea);
  // A hole gets smaller where the shape around it grows.
  const moved = rings.map((ring) => offsetRing(ring, isHole(ring, rings) ? -distance : distance));
  const subpaths = subpathsOf(moved);
  return subpaths.length > 0 ? pathShapeFrom(shape, subpaths, id) : null;
}

/** Whether an outline lies within an odd number of the others. */
export const isHole = (ring: Ring, rings: readonly Ring[]) =>
  rings.filter((other) => other !== ring && ring[0] && contains(other, ring[0])).length % 2 === 1;

function contains(ring: Ring, [x, y]: Ring[0] & object): boolean {
  let isInside = false;
  let [beforeX, beforeY] = ring.at(-1) ?? [0, 0];
  for (const [atX, atY] of ring) {
    const crosses =
      atY > y !== beforeY > y && x < ((beforeX - atX) * (y - atY)) / (beforeY - atY) + atX;
    if (crosses) isInside = !isInside;
    [beforeX, beforeY] = [atX, atY];
  }
  return isInside;
}

/** Every edge of an open ring moves outwards, and corners stay corners. */
export function offsetRing(ring: Ring, distance: number): Ring {
  if (!isArea(ring)) return ring;
  const sign = signedArea(ring) > 0 ? 1 : -1;
  return ring.map((point, at) => {
    const before = ring.at(at - 1) ?? point;
    const next = ring[(at + 1) % ring.length] ?? point;
    const [ax, ay] = normal(before, point, sign);
    const [bx, by] = normal(point, next, sign);
    const [mx, my] = [ax + bx, ay + by];
    const square = mx * mx + my * my;
    const [x, y] = point;
    // Where the line turns back on itself there is no corner.
    if (square < 1e-9) return [x + ax * distance, y + ay * distance];
    const reach = (2 * distance) / square;
    return [x + mx * reach, y + my * reach];
  });
}

/** As long as 1, away from an edge. */
export function normal([x1, y1]: Ring[0] & object, [x2, y2]: Ring[0] & object, sign = 1) {
  const length = Math.hypot(x2 - x1, y2 - y1) || 1;
  return [(sign * (y2 - y1)) / length, (-sign * (x2 - x1)) / length] as const;
}
