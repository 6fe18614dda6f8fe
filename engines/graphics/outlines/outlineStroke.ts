import { penData } from '../draw/penData.ts';
import { flattenSubpath, type Subpath } from '../paths/path.ts';
import { parsePathData } from '../paths/pathData.ts';
import { placedPath } from '../paths/placedPath.ts';
import { isFillable, type FillableShape } from '../scene/fillable.ts';
import type { DvgShape, PathShape } from '../scene/shapes.ts';
import { isHole, normal } from './offsetShape.ts';
import { pathShapeFrom, subpathsOf } from './pathShape.ts';
import { isArea, openRing, shapeRings, signedArea, turnOf, type Ring } from './rings.ts';

/** Whether there is a line to make an area of. */
export const hasStroke = (shape: DvgShape): shape is FillableShape =>
  isFillable(shape) && shape.stroke !== 'none' && shape.strokeWidth > 0;

/** What the line of a shape covers, as a shape of its own. */
export function outlineStroke(shape: DvgShape, width: number, id: string): PathShape | null {
  if (!hasStroke(shape) || !(width > 0)) return null;
  const turn = turnOf(shape);
  const lines = linesOf(shape).map(({ points, isClosed }) => ({
    points: points.map(turn),
    isClosed,
  }));
  const closed = lines.filter(({ isClosed }) => isClosed).map(({ points }) => points);
  const open = lines.filter(({ isClosed }) => !isClosed).map(({ points }) => points);
  const rings = [
    ...closed.flatMap((ring) => bandAround(ring, sidesOf(shape, width, isHole(ring, closed)))),
    ...open.map((points) => bandAlong(points, width / 2, shape.kind === 'pen')),
  ];
  const subpaths = subpathsOf(rings);
  if (subpaths.length === 0) return null;
  const { strokeAlign: _align, gradient: _gradient, ...source } = shape;
  const look = { ...source, stroke: 'none', fill: shape.stroke };
  // A line that crosses itself has no hole there.
  return pathShapeFrom(look, subpaths, id, open.length > 0 ? 'nonzero' : 'evenodd');
}

interface Line {
  points: Ring;
  isClosed: boolean;
}

function linesOf(shape: FillableShape): Line[] {
  const flat = (subpaths: readonly Subpath[]) =>
    subpaths.map((subpath) => {
      const points = withoutRepeats(flattenSubpath(subpath));
      const ring = openRing(points);
      const isClosed = isArea(ring) && (subpath.closed || ring.length < points.length);
      return { points: isClosed ? ring : points, isClosed };
    });
  if (shape.kind === 'path') return flat(placedPath(shape));
  if (shape.kind === 'pen') return flat(parsePathData(penData(shape)));
  return shapeRings(shape).map((points) => ({ points: withoutRepeats(points), isClosed: true }));
}

const withoutRepeats = (points: Ring): Ring =>
  points.filter(([x, y], at) => {
    const before = points[at - 1];
    return !before || Math.hypot(x - before[0], y - before[1]) > 1e-6;
  });

/** How far the two edges of a line lie outside its ring. */
function sidesOf({ strokeAlign }: DvgShape, width: number, isHole: boolean): [number, number] {
  const outer = strokeAlign === 'inside' ? 0 : strokeAlign === 'outside' ? width : width / 2;
  return isHole ? [width - outer, -outer] : [outer, outer - width];
}

function bandAround(ring: Ring, [outer, inner]: [number, number]): Ring[] {
  const sign = signedArea(ring) > 0 ? 1 : -1;
  const edge = (distance: number) =>
    distance === 0 ? ring : edgeOf(ring, sign * distance, { isClosed: true, isRound: false });
  // The other way around, so that it is a hole by either rule.
  return [edge(outer), edge(inner).toReversed()];
}

/** There on one side, and back on the other. */
function bandAlong(points: Ring, half: number, isRound: boolean): Ring {
  const [first] = points;
  if (!first) return [];
  if (points.length === 1) return isRound ? arc(first, [half, 0], 2 * Math.PI) : [];
  const side = (line: Ring): Ring => {
    const [last = first, before = first] = [line.at(-1), line.at(-2)];
    const [x, y] = normal(before, last);
    const cap = isRound ? arc(last, [x * half, y * half], Math.PI) : [];
    return [...edgeOf(line, half, { isClosed: false, isRound }), ...cap];
  };
  return [...side(points), ...side(points.toReversed())];
}

/** A corner that reaches farther than this, in half widths, is cut off, as it is when it is drawn. */
const MITRE_LIMIT = 4;

/** The line that runs beside another one. */
function edgeOf(
  points: Ring,
  distance: number,
  { isClosed, isRound }: { isClosed: boolean; isRound: boolean },
): Ring {
  const edge = points.flatMap((point, at): Ring => {
    const before = points[at - 1] ?? (isClosed ? points.at(-1) : undefined);
    const next = points[at + 1] ?? (isClosed ? points[0] : undefined);
    const a = before && normal(before, point);
    const b = next && normal(point, next);
    return cornerOf(point, a ?? b ?? [0, 0], b ?? a ?? [0, 0], distance, isRound);
  });
  // In narrow bends and corners some of it would lie within the line itself.
  return edge.filter((point) => !isNearer(point, points, isClosed, Math.abs(distance) * 0.99));
}

type Direction = readonly [number, number];

function cornerOf(
  [x, y]: Ring[0] & object,
  [ax, ay]: Direction,
  [bx, by]: Direction,
  distance: number,
  isRound: boolean,
): Ring {
  const turn = Math.atan2(ax * by - ay * bx, ax * bx + ay * by);
  const isOuter = turn * distance > 0;
  if (isOuter && isRound) return arc([x, y], [ax * distance, ay * distance], turn);
  const [mx, my] = [ax + bx, ay + by];
  const length = Math.hypot(mx, my);
  if (length * MITRE_LIMIT < 2) {
    return [
      [x + ax * distance, y + ay * distance],
      [x + bx * distance, y + by * distance],
    ];
  }
  const reach = (2 * distance) / length ** 2;
  return [[x + mx * reach, y + my * reach]];
}

/** From one point around a centre, a corner for every 20 degrees. */
function arc([x, y]: Ring[0] & object, [dx, dy]: Direction, turn: number): Ring {
  const steps = Math.ceil(Math.abs(turn) / (Math.PI / 9));
  return Array.from({ length: steps + 1 }, (_, step) => {
    const angle = steps === 0 ? 0 : (turn * step) / steps;
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    return [x + dx * cos - dy * sin, y + dx * sin + dy * cos];
  });
}

function isNearer([x, y]: Ring[0] & object, line: Ring, isClosed: boolean, distance: number) {
  return line.some(([x1, y1], at) => {
    const next = line[at + 1] ?? (isClosed ? line[0] : undefined);
    if (!next) return false;
    const [dx, dy] = [next[0] - x1, next[1] - y1];
    const along = ((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy || 1);
    const t = Math.min(1, Math.max(0, along));
    return Math.hypot(x - x1 - t * dx, y - y1 - t * dy) < distance;
  });
}
