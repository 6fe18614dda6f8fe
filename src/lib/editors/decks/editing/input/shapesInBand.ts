import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import { isHidden, isPlaced } from '../canvas/shapeKinds.ts';
import { boxAroundTurned, type Point } from '../canvas/turning.ts';

/** The shapes that a frame between two points overlaps. */
export function shapesInBand(scene: SlideScene, one: Point, other: Point): number[] {
  const [left, right] = [Math.min(one[0], other[0]), Math.max(one[0], other[0])];
  const [top, bottom] = [Math.min(one[1], other[1]), Math.max(one[1], other[1])];
  return scene.shapes.flatMap((shape, order) => {
    if (!isPlaced(shape) || isHidden(scene, shape)) return [];
    const { x, y, w, h } = boxAroundTurned(shape);
    return x < right && x + w > left && y < bottom && y + h > top ? order : [];
  });
}
