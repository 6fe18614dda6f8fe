import { boxAround } from '@dovrane/engines/deck/draw/places.ts';
import type { Place, SlideScene } from '@dovrane/engines/deck/scene.ts';
import { isHidden, isPlaced } from './shapeKinds.ts';
import { boxAroundTurned } from './turning.ts';

/** Lines on the slide at which a shape that is moved stands still. */
export interface SnapLines {
  x: readonly number[];
  y: readonly number[];
}

export interface SnapGuides {
  x?: number;
  y?: number;
}

/** The edges and middles of the slide, and of all shapes that stay. */
export function snapLinesOf(
  scene: SlideScene,
  [width, height]: readonly [width: number, height: number],
  moving: ReadonlySet<number>,
): SnapLines {
  const boxes = scene.shapes.flatMap((shape, order) =>
    isPlaced(shape) && !moving.has(order) && !isHidden(scene, shape) ? boxAroundTurned(shape) : [],
  );
  const all = [{ x: 0, y: 0, w: width, h: height }, ...boxes];
  return {
    x: [...new Set(all.flatMap(({ x, w }) => edgesOf(x, w)))],
    y: [...new Set(all.flatMap(({ y, h }) => edgesOf(y, h)))],
  };
}

const edgesOf = (start: number, length: number) => [start, start + length / 2, start + length];

/** By how much the boxes have to be moved to meet the nearest lines, and which those are. */
export function snapped(
  boxes: readonly Place[],
  lines: SnapLines,
  near: number,
): { by: [x: number, y: number]; guides: SnapGuides } {
  const { x, y, w, h } = boxAround(boxes);
  const across = nearest(edgesOf(x, w), lines.x, near);
  const down = nearest(edgesOf(y, h), lines.y, near);
  return {
    by: [across?.by ?? 0, down?.by ?? 0],
    guides: { ...(across && { x: across.line }), ...(down && { y: down.line }) },
  };
}

function nearest(edges: readonly number[], lines: readonly number[], near: number) {
  let best: { by: number; line: number } | undefined;
  for (const line of lines) {
    for (const edge of edges) {
      const by = line - edge;
      if (Math.abs(by) <= near && Math.abs(by) < Math.abs(best?.by ?? Infinity))
        best = { by, line };
    }
  }
  return best;
}
