import { middleOf } from '@dovrane/engines/deck/draw/places.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';

export type Point = readonly [x: number, y: number];

const FULL_TURN = 21_600_000;
const radians = (turn: number) => (turn / FULL_TURN) * 2 * Math.PI;

/** Angles are those of scenes, from 0 to below a full turn. */
export const wholeTurn = (turn: number) => ((Math.round(turn) % FULL_TURN) + FULL_TURN) % FULL_TURN;

export function turnedBy([x, y]: Point, turn: number): Point {
  const [sin, cos] = [Math.sin(radians(turn)), Math.cos(radians(turn))];
  return [x * cos - y * sin, x * sin + y * cos];
}

export function turnedAbout([x, y]: Point, [aboutX, aboutY]: Point, turn: number): Point {
  const [dx, dy] = turnedBy([x - aboutX, y - aboutY], turn);
  return [aboutX + dx, aboutY + dy];
}

/** The corners of something that is turned about its middle, clockwise from the upper left. */
export function cornersOf(place: Place & { rot?: number }): Point[] {
  const { x, y, w, h, rot = 0 } = place;
  const corners: Point[] = [
    [x, y],
    [x + w, y],
    [x + w, y + h],
    [x, y + h],
  ];
  return corners.map((corner) => turnedAbout(corner, middleOf(place), rot));
}

/** The upright box around something that is turned. */
export function boxAroundTurned(place: Place & { rot?: number }): Place {
  const corners = cornersOf(place);
  const [xs, ys] = [corners.map(([x]) => x), corners.map(([, y]) => y)];
  const [x, y] = [Math.min(...xs), Math.min(...ys)];
  return { x, y, w: Math.max(...xs) - x, h: Math.max(...ys) - y };
}
