import { middleOf } from '@dovrane/engines/deck/draw/places.ts';
import type { Flag, Place, SceneShape } from '@dovrane/engines/deck/scene.ts';
import { isLine, type PlacedShape } from './shapeKinds.ts';
import { turnedAbout, turnedBy, wholeTurn, type Point } from './turning.ts';

/** Where a shape stands, and how. */
export interface ShapeFrame extends Place {
  rot: number;
  fliph?: Flag;
  flipv?: Flag;
}

export const frameOf = ({ x, y, w, h, rot = 0, fliph, flipv }: PlacedShape): ShapeFrame => ({
  x,
  y,
  w,
  h,
  rot,
  ...(fliph && { fliph }),
  ...(flipv && { flipv }),
});

/** The sides that a handle moves: -1 is left or top, 1 is right or bottom. */
type Sides = readonly [across: -1 | 0 | 1, down: -1 | 0 | 1];

export type Handle =
  | { kind: 'size'; sides: Sides }
  /** It stands above the shape, or below where there is no room. */
  | { kind: 'turn'; isBelow: boolean }
  /** One end of a line; the other one stays. */
  | { kind: 'end'; end: 0 | 1 };

const ALL_SIDES: readonly Sides[] = [
  [-1, -1],
  [0, -1],
  [1, -1],
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
  [-1, 0],
];

export interface PlacedHandle {
  handle: Handle;
  at: Point;
}

/** In the unit of the frame; `reach` is how far beside the shape the handle stands that turns it. */
export function handlesOf(
  shape: SceneShape,
  frame: ShapeFrame,
  reach: number,
  hasRoom: (at: Point) => boolean,
): PlacedHandle[] {
  if (isLine(shape)) {
    return endsOf(frame).map((at, end) => ({
      handle: { kind: 'end', end: end === 0 ? 0 : 1 },
      at,
    }));
  }
  const { x, y, w, h, rot } = frame;
  const middle = middleOf(frame);
  const turned = (point: Point) => turnedAbout(point, middle, rot);
  // The size of a cell is that of its row and column, which begin where others end.
  const isCell = shape.cell !== undefined;
  const sides = ALL_SIDES.filter(([across, down]) => !isCell || (across >= 0 && down >= 0));
  const sizes = sides.map((sides): PlacedHandle => {
    const [across, down] = sides;
    const at: Point = [x + (w * (across + 1)) / 2, y + (h * (down + 1)) / 2];
    return { handle: { kind: 'size', sides }, at: turned(at) };
  });
  if (isCell) return sizes;
  const above = turned([x + w / 2, y - reach]);
  const below = turned([x + w / 2, y + h + reach]);
  const isBelow = !hasRoom(above) && hasRoom(below);
  return [...sizes, { handle: { kind: 'turn', isBelow }, at: isBelow ? below : above }];
}

/** Of a line that goes from the upper left to the lower right, unless it is turned over. */
export function endsOf(frame: ShapeFrame): [Point, Point] {
  const { x, y, w, h, rot, fliph, flipv } = frame;
  const [left, right] = fliph ? [x + w, x] : [x, x + w];
  const [top, bottom] = flipv ? [y + h, y] : [y, y + h];
  const turned = (point: Point) => turnedAbout(point, middleOf(frame), rot);
  return [turned([left, top]), turned([right, bottom])];
}

interface Pull {
  /** Where the pointer is, and how far it has come. */
  to: Point;
  by: Point;
  /** Keeps the shares of the sides, or goes in steps. */
  isStraight: boolean;
  least: number;
}

export function pulled(from: ShapeFrame, handle: Handle, pull: Pull): ShapeFrame {
  if (handle.kind === 'turn') return { ...from, rot: turnTowards(from, handle.isBelow, pull) };
  if (handle.kind === 'end') return lineBetween(from, handle.end, pull);
  return resized(from, handle.sides, pull);
}

const STEP = 15 * 60_000;
const RIGHT = 90 * 60_000;
/** Nearly upright is upright. */
const NEARLY = 2 * 60_000;

function turnTowards(from: ShapeFrame, isBelow: boolean, { to, isStraight }: Pull): number {
  const [x, y] = middleOf(from);
  const [aside, up] = isBelow ? [x - to[0], to[1] - y] : [to[0] - x, y - to[1]];
  const turn = (Math.atan2(aside, up) / Math.PI) * 180 * 60_000;
  if (isStraight) return wholeTurn(Math.round(turn / STEP) * STEP);
  const upright = Math.round(turn / RIGHT) * RIGHT;
  return wholeTurn(Math.abs(turn - upright) < NEARLY ? upright : turn);
}

function lineBetween(from: ShapeFrame, end: 0 | 1, { to, isStraight }: Pull): ShapeFrame {
  const fixed = endsOf(from)[end === 0 ? 1 : 0];
  const free = isStraight ? straightened(fixed, to) : to;
  const [start, stop] = end === 0 ? [free, fixed] : [fixed, free];
  const [w, h] = [stop[0] - start[0], stop[1] - start[1]];
  return {
    x: Math.min(start[0], stop[0]),
    y: Math.min(start[1], stop[1]),
    w: Math.abs(w),
    h: Math.abs(h),
    rot: 0,
    fliph: w < 0 ? 1 : 0,
    flipv: h < 0 ? 1 : 0,
  };
}

/** Level, upright, or half way between. */
function straightened(from: Point, [x, y]: Point): Point {
  const [dx, dy] = [x - from[0], y - from[1]];
  const eighth = Math.round(Math.atan2(dy, dx) / (Math.PI / 4)) * (Math.PI / 4);
  const length = Math.hypot(dx, dy);
  return [from[0] + length * Math.cos(eighth), from[1] + length * Math.sin(eighth)];
}

function resized(from: ShapeFrame, [across, down]: Sides, pull: Pull): ShapeFrame {
  const { rot, w: wide, h: high } = from;
  // In the axes of the shape, which may be turned.
  const [dx, dy] = turnedBy(pull.by, -rot);
  let w = Math.max(pull.least, wide + across * dx);
  let h = Math.max(pull.least, high + down * dy);
  if (pull.isStraight && across !== 0 && down !== 0 && wide > 0 && high > 0) {
    const share = Math.max(w / wide, h / high);
    [w, h] = [wide * share, high * share];
  }
  // The opposite side stays where it is.
  const [moveX, moveY] = turnedBy([(across * (w - wide)) / 2, (down * (h - high)) / 2], rot);
  const [x, y] = middleOf(from);
  return { ...from, x: x + moveX - w / 2, y: y + moveY - h / 2, w, h };
}
