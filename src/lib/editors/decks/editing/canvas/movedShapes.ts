import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { wholeOf } from './shapeKinds.ts';

/** All shapes that go along: a cell takes its whole table. */
export const movingWith = (shapes: readonly SceneShape[], chosen: readonly number[]): number[] => [
  ...new Set(chosen.flatMap((shape) => (shapes[shape]?.cell ? wholeOf(shapes, shape) : [shape]))),
];

export const movedBy = (
  shapes: readonly SceneShape[],
  moving: ReadonlySet<number>,
  [dx, dy]: readonly [dx: number, dy: number],
): SceneShape[] =>
  shapes.map((shape, order) =>
    moving.has(order) && shape.x !== undefined && shape.y !== undefined
      ? { ...shape, x: shape.x + dx, y: shape.y + dy }
      : shape,
  );

/** A cell gets another size: its row and its column do, and those behind them move on. */
export function withCellSize(
  shapes: readonly SceneShape[],
  cell: number,
  { w: wide, h: high }: { w: number; h: number },
): SceneShape[] {
  const { x = 0, y = 0, w = 0, h = 0 } = shapes[cell] ?? {};
  const table = new Set(wholeOf(shapes, cell));
  return shapes.map((shape, order) => {
    if (!table.has(order)) return shape;
    const [left, width] = stretched(shape.x, shape.w, x + w, wide - w);
    const [top, height] = stretched(shape.y, shape.h, y + h, high - h);
    return { ...shape, x: left, w: width, y: top, h: height };
  });
}

/** What ends at an edge, or goes on behind it, grows by so much; what begins there moves. */
function stretched(
  start = 0,
  length = 0,
  edge: number,
  by: number,
): [start: number, length: number] {
  const isNear = (place: number) => Math.abs(place - edge) < 2;
  if (start >= edge || isNear(start)) return [start + by, length];
  const reaches = start + length >= edge || isNear(start + length);
  return [start, reaches ? length + by : length];
}
