import { flattenSubpath } from '../paths/path.ts';
import { placedPath } from '../paths/placedPath.ts';
import type { DvgShape, Point, RectShape } from '../scene/shapes.ts';
import { centreOf, shapeBounds } from '../shapes/bounds.ts';
import { turnPoint } from '../shapes/resize.ts';

/** The corners of an outline. A closed one ends where it begins, an open one at its last corner. */
export type Ring = [number, number][];

const CORNER_STEPS = 12;
const ELLIPSE_POINTS = 96;

/** The outlines of a shape, open and before it is turned. A line that was drawn by hand is what it goes around. */
export function shapeRings(shape: DvgShape): Ring[] {
  switch (shape.kind) {
    case 'rect':
      return [rectRing(shape)];
    case 'ellipse': {
      const { cx, cy, rx, ry } = shape;
      return [
        Array.from({ length: ELLIPSE_POINTS }, (_, at) => {
          const angle = (2 * Math.PI * at) / ELLIPSE_POINTS;
          return [cx + Math.cos(angle) * rx, cy + Math.sin(angle) * ry];
        }),
      ];
    }
    case 'pen':
      return [shape.points.map(({ x, y }): [number, number] => [x, y])].filter(isArea);
    case 'path':
      return placedPath(shape).map(flattenSubpath).filter(isArea);
    default:
      return [];
  }
}

/** Two corners enclose nothing. */
export const isArea = (ring: Ring) => ring.length >= 3;

function rectRing({ x, y, w, h, rx = 0 }: RectShape): Ring {
  const r = Math.min(Math.max(rx, 0), Math.min(w, h) / 2);
  const [right, bottom] = [x + w, y + h];
  if (r === 0) {
    return [
      [x, y],
      [right, y],
      [right, bottom],
      [x, bottom],
    ];
  }
  const corner = (cx: number, cy: number, quarter: number): Ring =>
    Array.from({ length: CORNER_STEPS + 1 }, (_, step) => {
      const angle = ((quarter + step / CORNER_STEPS) * Math.PI) / 2;
      return [cx + Math.cos(angle) * r, cy + Math.sin(angle) * r];
    });
  return [
    ...corner(right - r, y + r, -1),
    ...corner(right - r, bottom - r, 0),
    ...corner(x + r, bottom - r, 1),
    ...corner(x + r, y + r, 2),
  ];
}

/** The outlines of a shape where they are seen, closed. */
export function shapePolygons(shape: DvgShape): Ring[] {
  const turn = turnOf(shape);
  return shapeRings(shape).map((ring) => closeRing(ring.map(turn)));
}

/** Where a point of a shape is seen. */
export function turnOf(shape: DvgShape): (point: [number, number]) => [number, number] {
  const { rotation = 0 } = shape;
  if (rotation === 0) return (point) => point;
  const centre = centreOf(shapeBounds(shape));
  return ([x, y]) => {
    const turned: Point = turnPoint({ x, y }, centre, rotation);
    return [turned.x, turned.y];
  };
}

const isSame = (one: Ring[0] | undefined, other: Ring[0] | undefined) =>
  one?.[0] === other?.[0] && one?.[1] === other?.[1];

export const closeRing = (ring: Ring): Ring =>
  ring[0] && !isSame(ring[0], ring.at(-1)) ? [...ring, ring[0]] : ring;

export const openRing = (ring: Ring): Ring =>
  ring.length > 1 && isSame(ring[0], ring.at(-1)) ? ring.slice(0, -1) : ring;

/** Twice the area; below 0 for a ring that runs the other way. */
export function signedArea(ring: Ring): number {
  let area = 0;
  ring.forEach(([x, y], at) => {
    const [nextX, nextY] = ring[(at + 1) % ring.length] ?? [x, y];
    area += x * nextY - nextX * y;
  });
  return area;
}

/** Without the corners that lie within `tolerance` of the line between others. */
export function simplifyRing(ring: Ring, tolerance: number): Ring {
  if (ring.length <= 4) return ring;
  const stays = new Set([0, ring.length - 1]);
  const ranges: [number, number][] = [[0, ring.length - 1]];
  for (let range = ranges.pop(); range; range = ranges.pop()) {
    const [start, end] = range;
    const [[x1, y1] = [0, 0], [x2, y2] = [0, 0]] = [ring[start], ring[end]];
    const [dx, dy] = [x2 - x1, y2 - y1];
    const length = Math.sqrt(dx * dx + dy * dy || 1);
    let [farthest, distance] = [0, tolerance];
    for (let at = start + 1; at < end; at += 1) {
      const [x, y] = ring[at] ?? [x1, y1];
      const away = Math.abs(dx * (y1 - y) - dy * (x1 - x)) / length;
      if (away > distance) [farthest, distance] = [at, away];
    }
    if (distance <= tolerance) continue;
    stays.add(farthest);
    ranges.push([start, farthest], [farthest, end]);
  }
  return ring.filter((_, at) => stays.has(at));
}
