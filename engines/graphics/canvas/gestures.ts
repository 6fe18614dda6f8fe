import type { DvgShape, ImageShape, Point } from '../scene/shapes.ts';
import { boxOfPoints, centreOf, shapeBounds } from '../shapes/bounds.ts';
import { fitShapeToBox, translateShape } from '../shapes/place.ts';
import { resizeTurnedBox, turnPoint } from '../shapes/resize.ts';
import type { Parts } from './sceneLayers.ts';

/** What the pointer does from its press to its release; points are those of the drawing. */
export type Gesture =
  | { does: 'drag'; ids: readonly string[]; from: Point; to: Point }
  | { does: 'marquee'; from: Point; to: Point }
  | { does: 'resize'; handle: string; before: DvgShape; shape: DvgShape }
  | { does: 'create'; from: Point; shape: DvgShape }
  | { does: 'erase'; shape: ImageShape };

export const marqueeOf = ({ from, to }: { from: Point; to: Point }) => boxOfPoints([from, to]);

export const resized = (before: DvgShape, handle: string, at: Point): DvgShape => {
  const box = shapeBounds(before);
  return fitShapeToBox(before, resizeTurnedBox(handle, box, before.rotation ?? 0, at), box);
};

/** A click is no shape yet; a text begins with one, and so does a dot. */
export const isDrawn = (shape: DvgShape): boolean => {
  const { w, h } = shapeBounds(shape);
  return shape.kind === 'text' || shape.kind === 'pen' || Math.max(w, h) >= LEAST;
};
const LEAST = 3;

/** Another stroke of the eraser, as wide as said. */
export function beginRubbing(shape: ImageShape, at: Point, width: number): ImageShape {
  const stroke = { pts: [placeIn(shape, at)], w: width / shape.w };
  return { ...shape, erase: [...(shape.erase ?? []), stroke] };
}

export function rubOn(shape: ImageShape, at: Point): ImageShape {
  const strokes = shape.erase ?? [];
  const last = strokes.at(-1);
  if (!last) return shape;
  const longer = { ...last, pts: [...last.pts, placeIn(shape, at)] };
  return { ...shape, erase: [...strokes.slice(0, -1), longer] };
}

/** In fractions of the picture, as if it were not turned. */
function placeIn(shape: ImageShape, at: Point): Point {
  const { x, y } = turnPoint(at, centreOf(shapeBounds(shape)), -(shape.rotation ?? 0));
  return { x: (x - shape.x) / shape.w, y: (y - shape.y) / shape.h };
}

/** What changes at every move is drawn apart from the rest, and so is what somebody writes in or has chosen. */
export function partsOf(
  given: readonly DvgShape[],
  gesture: Gesture | undefined,
  inHand: readonly string[],
): Parts {
  const still = { x: 0, y: 0 };
  const now = gesture && 'shape' in gesture ? gesture.shape : undefined;
  const isNew = now !== undefined && !given.some(({ id }) => id === now.id);
  const shapes = isNew ? [...given, now] : given;
  const ids = new Set(gesture?.does === 'drag' ? gesture.ids : now ? [now.id] : inHand);
  const first = shapes.findIndex(({ id }) => ids.has(id));
  if (first < 0) return { below: shapes, moved: [], above: [], by: still };
  const last = shapes.findLastIndex(({ id }) => ids.has(id)) + 1;
  const [below, above] = [shapes.slice(0, first), shapes.slice(last)];
  const between = shapes.slice(first, last);
  if (gesture?.does !== 'drag') {
    const moved = between.map((one) => (one.id === now?.id ? now : one));
    return { below, moved, above, by: still };
  }
  const by = { x: gesture.to.x - gesture.from.x, y: gesture.to.y - gesture.from.y };
  if (between.every(({ id }) => ids.has(id))) return { below, moved: between, above, by };
  const moved = between.map((one) => (ids.has(one.id) ? translateShape(one, by.x, by.y) : one));
  return { below, moved, above, by: still };
}
