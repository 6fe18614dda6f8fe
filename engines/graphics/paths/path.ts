import type { Box, Point } from '../scene/shapes.ts';

/** A point of a path, with the handles of the curves that arrive and leave. */
export interface PathAnchor extends Point {
  cin?: Point;
  cout?: Point;
}

export interface Subpath {
  anchors: readonly PathAnchor[];
  closed: boolean;
}

/** The two anchors of each segment, in order. */
export function segmentsOf({ anchors, closed }: Subpath): [PathAnchor, PathAnchor][] {
  if (anchors.length < 2) return [];
  return anchors.flatMap((start, at): [PathAnchor, PathAnchor][] => {
    const end = anchors[at + 1] ?? (closed ? anchors[0] : undefined);
    return end ? [[start, end]] : [];
  });
}

export const isCurved = (start: PathAnchor, end: PathAnchor) =>
  start.cout !== undefined || end.cin !== undefined;

export const lerp = (from: Point, to: Point, t: number): Point => ({
  x: from.x + t * (to.x - from.x),
  y: from.y + t * (to.y - from.y),
});

/** The point of a segment at `t` from 0 to 1. */
export function segmentPoint(start: PathAnchor, end: PathAnchor, t: number): Point {
  if (!isCurved(start, end)) return lerp(start, end, t);
  const { cout = start } = start;
  const { cin = end } = end;
  const rest = 1 - t;
  const along = (axis: 'x' | 'y') =>
    rest ** 3 * start[axis] +
    3 * rest ** 2 * t * cout[axis] +
    3 * rest * t ** 2 * cin[axis] +
    t ** 3 * end[axis];
  return { x: along('x'), y: along('y') };
}

/** Straight pieces that follow a path closely. */
export function flattenSubpath(subpath: Subpath): [number, number][] {
  const [first] = subpath.anchors;
  if (!first) return [];
  const points: [number, number][] = [[first.x, first.y]];
  for (const [start, end] of segmentsOf(subpath)) {
    const steps = isCurved(start, end) ? 24 : 1;
    for (let step = 1; step < steps; step += 1) {
      const { x, y } = segmentPoint(start, end, step / steps);
      points.push([x, y]);
    }
    points.push([end.x, end.y]);
  }
  return points;
}

/** The exact box of a path: where its curves turn back counts, not their handles. */
export function subpathBounds(subpaths: readonly Subpath[]): Box {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  const take = ({ x, y }: Point) => {
    left = Math.min(left, x);
    top = Math.min(top, y);
    right = Math.max(right, x);
    bottom = Math.max(bottom, y);
  };
  for (const subpath of subpaths) {
    subpath.anchors.forEach(take);
    for (const [start, end] of segmentsOf(subpath)) {
      for (const t of turns(start, end)) take(segmentPoint(start, end, t));
    }
  }
  return left > right
    ? { x: 0, y: 0, w: 0, h: 0 }
    : { x: left, y: top, w: right - left, h: bottom - top };
}

/** Where a curve goes neither left nor right, or neither up nor down. */
function turns(start: PathAnchor, end: PathAnchor): number[] {
  if (!isCurved(start, end)) return [];
  const { cout = start } = start;
  const { cin = end } = end;
  return (['x', 'y'] as const)
    .flatMap((axis) => {
      const [p0, p1, p2, p3] = [start[axis], cout[axis], cin[axis], end[axis]];
      const a = p3 - 3 * p2 + 3 * p1 - p0;
      const b = 2 * (p2 - 2 * p1 + p0);
      const c = p1 - p0;
      if (Math.abs(a) < 1e-9) return Math.abs(b) < 1e-9 ? [] : [-c / b];
      const root = Math.sqrt(b * b - 4 * a * c);
      return [(-b + root) / (2 * a), (-b - root) / (2 * a)];
    })
    .filter((t) => t > 0 && t < 1);
}
