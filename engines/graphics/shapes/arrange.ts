import type { Box, DvgShape } from '../scene/shapes.ts';
import { boxAround, shapeBounds } from './bounds.ts';
import { translateShape } from './place.ts';

export type AlignEdge = 'left' | 'centerX' | 'right' | 'top' | 'centerY' | 'bottom';

/** Where each edge of a box lies. */
const PLACES: Record<AlignEdge, (box: Box) => number> = {
  left: ({ x }) => x,
  centerX: ({ x, w }) => x + w / 2,
  right: ({ x, w }) => x + w,
  top: ({ y }) => y,
  centerY: ({ y, h }) => y + h / 2,
  bottom: ({ y, h }) => y + h,
};
const isAcross = (edge: AlignEdge) => edge === 'left' || edge === 'centerX' || edge === 'right';

/** All chosen shapes meet the edge of the box around them. */
export function alignShapes(
  shapes: readonly DvgShape[],
  chosen: ReadonlySet<string>,
  edge: AlignEdge,
): readonly DvgShape[] {
  const boxes = shapes.filter(({ id }) => chosen.has(id)).map(shapeBounds);
  const around = boxAround(boxes);
  if (!around || boxes.length < 2) return shapes;
  const place = PLACES[edge];
  return shapes.map((shape) => {
    if (!chosen.has(shape.id)) return shape;
    const by = place(around) - place(shapeBounds(shape));
    return isAcross(edge) ? translateShape(shape, by, 0) : translateShape(shape, 0, by);
  });
}

/** The same gap between all neighbours; the outer two stay. */
export function distributeShapes(
  shapes: readonly DvgShape[],
  chosen: ReadonlySet<string>,
  axis: 'h' | 'v',
): readonly DvgShape[] {
  const along = ({ x, y, w, h }: Box) =>
    axis === 'h' ? { from: x, size: w } : { from: y, size: h };
  const row = shapes
    .filter(({ id }) => chosen.has(id))
    .map((shape) => ({ id: shape.id, ...along(shapeBounds(shape)) }))
    .toSorted((one, other) => one.from + one.size / 2 - (other.from + other.size / 2));
  const [first, last] = [row[0], row.at(-1)];
  if (!first || !last || row.length < 3) return shapes;
  const filled = row.reduce((sum, { size }) => sum + size, 0);
  const gap = (last.from + last.size - first.from - filled) / (row.length - 1);
  const moves = new Map<string, number>();
  let place = first.from;
  for (const { id, from, size } of row) {
    moves.set(id, place - from);
    place += size + gap;
  }
  return shapes.map((shape) => {
    const by = moves.get(shape.id);
    if (by === undefined) return shape;
    return axis === 'h' ? translateShape(shape, by, 0) : translateShape(shape, 0, by);
  });
}

/** Chosen shapes nearer to the eye or further from it, by one place or to the end. */
export function reorderShapes(
  shapes: readonly DvgShape[],
  chosen: ReadonlySet<string>,
  forward: boolean,
  toTheEnd: boolean,
): readonly DvgShape[] {
  const isChosen = (shape: DvgShape | undefined) => shape !== undefined && chosen.has(shape.id);
  if (toTheEnd) {
    const moved = shapes.filter(isChosen);
    const others = shapes.filter((shape) => !isChosen(shape));
    return forward ? [...others, ...moved] : [...moved, ...others];
  }
  const order = [...shapes];
  const swap = (at: number, next: number) => {
    const [one, other] = [order[at], order[next]];
    if (!one || !other || !isChosen(one) || isChosen(other)) return;
    order[at] = other;
    order[next] = one;
  };
  if (forward) for (let at = order.length - 2; at >= 0; at -= 1) swap(at, at + 1);
  else for (let at = 1; at < order.length; at += 1) swap(at, at - 1);
  return order;
}
