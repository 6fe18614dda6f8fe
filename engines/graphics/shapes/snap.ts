import type { Box } from '../scene/shapes.ts';

/** A line that shows what a moved box stands in line with. */
export type SnapGuide = { x: number } | { y: number };

/** The gap between a moved box and its neighbour. */
export interface GapMarker {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
  dist: number;
  axis: 'x' | 'y';
}

const across = ({ x, w }: Box) => [x, x + w / 2, x + w];
const down = ({ y, h }: Box) => [y, y + h / 2, y + h];

/** A move that ends in line with something near. */
export function snapMove(
  box: Box,
  dx: number,
  dy: number,
  targets: readonly Box[],
  threshold: number,
  extraX: readonly number[] = [],
  extraY: readonly number[] = [],
): { dx: number; dy: number; guides: SnapGuide[] } {
  const moved = { ...box, x: box.x + dx, y: box.y + dy };
  const x = nearest(across(moved), [...extraX, ...targets.flatMap(across)], threshold);
  const y = nearest(down(moved), [...extraY, ...targets.flatMap(down)], threshold);
  return {
    dx: dx + (x ? x.to - x.from : 0),
    dy: dy + (y ? y.to - y.from : 0),
    guides: [...(x ? [{ x: x.to }] : []), ...(y ? [{ y: y.to }] : [])],
  };
}

function nearest(places: readonly number[], candidates: readonly number[], threshold: number) {
  let found: { from: number; to: number } | undefined;
  let least = Infinity;
  for (const from of places) {
    for (const to of candidates) {
      const distance = Math.abs(to - from);
      if (distance > threshold || distance >= least) continue;
      least = distance;
      found = { from, to };
    }
  }
  return found;
}

/** To the nearest box on the left, on the right, above and below. */
export function gapMarkers(box: Box, others: readonly Box[]): GapMarker[] {
  const turned = others.map(turn);
  const beside = (one: Box, boxes: readonly Box[]) => [before(one, boxes), behind(one, boxes)];
  return [
    ...beside(box, others).flatMap((gap) => (gap ? [{ ...gap, axis: 'x' as const }] : [])),
    ...beside(turn(box), turned).flatMap((gap) =>
      gap
        ? [{ x1: gap.y1, y1: gap.x1, x2: gap.y2, y2: gap.x2, dist: gap.dist, axis: 'y' as const }]
        : [],
    ),
  ];
}

const turn = ({ x, y, w, h }: Box): Box => ({ x: y, y: x, w: h, h: w });

const before = (box: Box, others: readonly Box[]) =>
  gapTo(box, others, (other) => ({ from: other.x + other.w, to: box.x }));

const behind = (box: Box, others: readonly Box[]) =>
  gapTo(box, others, (other) => ({ from: box.x + box.w, to: other.x }));

function gapTo(
  box: Box,
  others: readonly Box[],
  between: (other: Box) => { from: number; to: number },
) {
  let best: Omit<GapMarker, 'axis'> | undefined;
  for (const other of others) {
    const top = Math.max(box.y, other.y);
    const bottom = Math.min(box.y + box.h, other.y + other.h);
    const { from, to } = between(other);
    const dist = to - from;
    if (top >= bottom || dist < 0 || (best && dist >= best.dist)) continue;
    const y = (top + bottom) / 2;
    best = { x1: from, y1: y, x2: to, y2: y, dist };
  }
  return best;
}
