import type { Box, DvgShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { centreOf, shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { fitShapeToBox } from '@dovrane/engines/graphics/shapes/place.ts';
import { resizeTurnedBox } from '@dovrane/engines/graphics/shapes/resize.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { BoardPointer } from './pointer.ts';
import { ROTATION_STEP } from './settings.ts';

export function beginResize(board: BoardState, shape: DvgShape, dir: string): void {
  board.gesture = { type: 'resize', origShape: shape, dir, origBox: shapeBounds(shape) };
}

export function resize(
  board: BoardState,
  { origShape, dir, origBox }: { origShape: DvgShape; dir: string; origBox: Box },
  { at, shift }: BoardPointer,
): void {
  replace(board, resized(origShape, dir, origBox, at, shift));
}

function resized(shape: DvgShape, dir: string, box: Box, at: Point, keepRatio: boolean): DvgShape {
  if (shape.kind === 'line' || shape.kind === 'arrow') {
    return dir === 'p1' ? { ...shape, x1: at.x, y1: at.y } : { ...shape, x2: at.x, y2: at.y };
  }
  const { rotation = 0 } = shape;
  const isSide = dir === 'w' || dir === 'e';
  // A text is as large as its font; corners change that, the sides where its lines end.
  const isText = shape.kind === 'text';
  const to = resizeTurnedBox(dir, box, rotation, at, keepRatio || (isText && !isSide));
  if (!isText) return fitShapeToBox(shape, to, box);
  if (isSide) return { ...shape, x: to.x, wrapWidth: to.w };
  const factor = box.h === 0 ? 1 : to.h / box.h;
  const fitted = fitShapeToBox(shape, to, box);
  const { wrapWidth = 0 } = shape;
  return wrapWidth > 0 ? { ...fitted, wrapWidth: wrapWidth * factor } : fitted;
}

const angleTo = (center: Point, at: Point) =>
  (Math.atan2(at.y - center.y, at.x - center.x) * 180) / Math.PI;

export function beginRotation(
  board: BoardState,
  shape: DvgShape,
  { at }: Pick<BoardPointer, 'at'>,
): void {
  const center = centreOf(shapeBounds(shape));
  board.gesture = {
    type: 'rotate',
    origShape: shape,
    center,
    origRotation: shape.rotation ?? 0,
    startAngle: angleTo(center, at),
  };
}

export function rotate(
  board: BoardState,
  gesture: { origShape: DvgShape; center: Point; origRotation: number; startAngle: number },
  { at, shift }: BoardPointer,
): void {
  const { origShape, center, origRotation, startAngle } = gesture;
  const turned = origRotation + angleTo(center, at) - startAngle;
  const rotation = shift ? Math.round(turned / ROTATION_STEP) * ROTATION_STEP : turned;
  replace(board, { ...origShape, rotation: ((rotation % 360) + 360) % 360 });
}

export const replace = (board: BoardState, shape: DvgShape) =>
  board.live({ shapes: board.shapes.map((one) => (one.id === shape.id ? shape : one)) });
