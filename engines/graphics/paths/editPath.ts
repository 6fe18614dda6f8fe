import type { Point } from '../scene/shapes.ts';
import { isCurved, lerp, segmentPoint, segmentsOf, type PathAnchor, type Subpath } from './path.ts';

/** The point of a path that is nearest to another one. */
export interface PathHit {
  si: number;
  seg: number;
  t: number;
  point: Point;
  dist: number;
}

export function nearestOnPath(
  subpaths: readonly Subpath[],
  to: Point,
  samples = 20,
): PathHit | null {
  let best: PathHit | null = null;
  let ends: [PathAnchor, PathAnchor] | undefined;
  const probe = (segment: [PathAnchor, PathAnchor], si: number, seg: number, t: number) => {
    const point = segmentPoint(...segment, t);
    const dist = Math.hypot(point.x - to.x, point.y - to.y);
    if (best && dist >= best.dist) return;
    best = { si, seg, t, point, dist };
    ends = segment;
  };
  subpaths.forEach((subpath, si) =>
    segmentsOf(subpath).forEach((segment, seg) => {
      for (let step = 0; step <= samples; step += 1) probe(segment, si, seg, step / samples);
    }),
  );
  // Then more closely around what was found.
  const found = best as PathHit | null;
  if (!found || !ends) return null;
  const step = 1 / samples / 8;
  for (let j = -8; j <= 8; j += 1) {
    const around: PathHit = best ?? found;
    probe(ends, found.si, found.seg, Math.min(1, Math.max(0, around.t + j * step)));
  }
  return best;
}

/**
 * For whoever begins to edit: written paths return to their first anchor before they close, and would have one more each
 * time. The last one goes, and leaves the first its handle.
 */
export function withoutClosingAnchors(subpaths: readonly Subpath[]): Subpath[] {
  return subpaths.map((subpath) => {
    const [first, last] = [subpath.anchors[0], subpath.anchors.at(-1)];
    if (!subpath.closed || subpath.anchors.length < 2 || !first || !last) return subpath;
    if (Math.hypot(last.x - first.x, last.y - first.y) > 0.001) return subpath;
    const opened = last.cin ? { ...first, cin: last.cin } : first;
    return { ...subpath, anchors: [opened, ...subpath.anchors.slice(1, -1)] };
  });
}

/** One more anchor in a segment; the curve looks as before. */
export function splitSegment(
  subpaths: readonly Subpath[],
  si: number,
  seg: number,
  t: number,
): Subpath[] {
  return subpaths.map((subpath, index) => {
    const segment = index === si ? segmentsOf(subpath)[seg] : undefined;
    if (!segment) return subpath;
    const [start, end] = segment;
    const anchors = [...subpath.anchors];
    const next = (seg + 1) % anchors.length;
    let added: PathAnchor = lerp(start, end, t);
    if (isCurved(start, end)) {
      const { cout = start } = start;
      const { cin = end } = end;
      const [d, e, f] = [lerp(start, cout, t), lerp(cout, cin, t), lerp(cin, end, t)];
      const [g, h] = [lerp(d, e, t), lerp(e, f, t)];
      added = { ...lerp(g, h, t), cin: g, cout: h };
      anchors[seg] = { ...start, cout: d };
      anchors[next] = { ...(anchors[next] ?? end), cin: f };
    }
    anchors.splice(seg + 1, 0, added);
    return { ...subpath, anchors };
  });
}

/** A smooth anchor becomes a corner, a corner smooth. */
export function toggleAnchorSmooth(
  subpaths: readonly Subpath[],
  si: number,
  ai: number,
): Subpath[] {
  return subpaths.map((subpath, index) => {
    const anchor = index === si ? subpath.anchors[ai] : undefined;
    if (!anchor) return subpath;
    const toggled =
      anchor.cin || anchor.cout ? { x: anchor.x, y: anchor.y } : smooth(subpath, ai, anchor);
    return { ...subpath, anchors: subpath.anchors.with(ai, toggled) };
  });
}

/** Its handles lie along the line between its neighbours, at a third of the way to each. */
function smooth({ anchors, closed }: Subpath, ai: number, anchor: PathAnchor): PathAnchor {
  const previous = anchors[ai - 1] ?? (closed && anchors.length > 1 ? anchors.at(-1) : undefined);
  const next = anchors[ai + 1] ?? (closed && anchors.length > 1 ? anchors[0] : undefined);
  const [from, to] = [previous ?? anchor, next ?? anchor];
  const length = Math.hypot(to.x - from.x, to.y - from.y);
  const direction =
    length === 0 ? { x: 0, y: 0 } : { x: (to.x - from.x) / length, y: (to.y - from.y) / length };
  const handle = (neighbour: PathAnchor, sign: number): Point => {
    const reach = (sign * Math.hypot(neighbour.x - anchor.x, neighbour.y - anchor.y)) / 3;
    return { x: anchor.x + direction.x * reach, y: anchor.y + direction.y * reach };
  };
  return {
    x: anchor.x,
    y: anchor.y,
    ...(previous && { cin: handle(previous, -1) }),
    ...(next && { cout: handle(next, 1) }),
  };
}
