import { wholePicture } from '@dovrane/engines/graphics/draw/drawPicture.ts';
import type { Box, ImageShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { centreOf, shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { resizeBoxByEdges, turnPoint } from '@dovrane/engines/graphics/shapes/resize.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { CropEdit } from '../state/gesture.ts';
import type { BoardPointer } from './pointer.ts';

export function beginCrop(board: BoardState, shape: ImageShape): void {
  board.choose([shape.id]);
  const box = shapeBounds(shape);
  board.crop = {
    id: shape.id,
    box,
    imgBox: wholePicture(shape),
    deg: shape.rotation ?? 0,
    center: centreOf(box),
    href: shape.href,
  };
}

export const cancelCrop = (board: BoardState) => void (board.crop = null);

export function dragCrop(
  board: BoardState,
  crop: CropEdit,
  { dir, startBox }: { dir: string; startBox: Box },
  { at, shift }: BoardPointer,
): void {
  const point = turnPoint(at, crop.center, -crop.deg);
  const inside = {
    x: clamp(point.x, crop.imgBox.x, crop.imgBox.x + crop.imgBox.w),
    y: clamp(point.y, crop.imgBox.y, crop.imgBox.y + crop.imgBox.h),
  };
  const box = resizeBoxByEdges(dir, startBox, inside, shift);
  board.crop = { ...crop, box: within(box, crop.imgBox) };
}

const clamp = (value: number, least: number, most: number) =>
  Math.min(most, Math.max(least, value));

function within(box: Box, { x, y, w, h }: Box): Box {
  const [left, top] = [Math.max(box.x, x), Math.max(box.y, y)];
  return {
    x: left,
    y: top,
    w: Math.min(box.x + box.w, x + w) - left,
    h: Math.min(box.y + box.h, y + h) - top,
  };
}

export function applyCrop(board: BoardState): void {
  const { crop } = board;
  board.crop = null;
  const shape = crop ? board.byId.get(crop.id) : undefined;
  if (!crop || shape?.kind !== 'image') return;
  const cropped = cropTo(shape, crop);
  board.commit({ shapes: board.shapes.map((one) => (one === shape ? cropped : one)) });
}

/**
 * The picture within another frame. It is turned about the frame's middle from now on, so the frame moves to where it
 * was seen. What was rubbed away counts in fractions of the frame, and stays where it was on the picture.
 */
function cropTo(shape: ImageShape, { box, imgBox, deg, center }: CropEdit): ImageShape {
  const middle = centreOf(box);
  const stands = turnPoint(middle, center, deg);
  const [x, y] = [box.x + stands.x - middle.x, box.y + stands.y - middle.y];
  const isWhole = Math.abs(box.w - imgBox.w) < 0.01 && Math.abs(box.h - imgBox.h) < 0.01;
  const crop = {
    x: clamp((box.x - imgBox.x) / imgBox.w, 0, 1),
    y: clamp((box.y - imgBox.y) / imgBox.h, 0, 1),
    w: clamp(box.w / imgBox.w, 0, 1),
    h: clamp(box.h / imgBox.h, 0, 1),
  };
  const erase = shape.erase?.map((stroke) => ({
    pts: stroke.pts.map((point) => ({
      x: (shape.x + point.x * shape.w - box.x) / box.w,
      y: (shape.y + point.y * shape.h - box.y) / box.h,
    })),
    w: (stroke.w * shape.w) / box.w,
  }));
  const { crop: _crop, ...rest } = shape;
  return {
    ...rest,
    x,
    y,
    w: box.w,
    h: box.h,
    ...(erase && { erase }),
    ...(!isWhole && { crop }),
  };
}
