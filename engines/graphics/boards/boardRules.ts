import type { Artboard } from '../scene/scene.ts';
import type { Box, DvgShape } from '../scene/shapes.ts';
import { centreOf, shapeBounds } from '../shapes/bounds.ts';
import { translateShape } from '../shapes/place.ts';

/** Between two boards that are placed side by side. */
export const BOARD_GAP = 80;
export const LEAST_BOARD = 16;

interface Boards {
  readonly artboards: readonly Artboard[];
}

export type BoardOutcome<Scene extends Boards> =
  | { ok: true; boardId: string; scene: Scene }
  | { ok: false; reason: 'missing' | 'size' }
  | { ok: false; reason: 'overlap'; other: string };

/** A board in another box, when there is room for it. */
export function resizeBoard<Scene extends Boards>(
  scene: Scene,
  boardId: string,
  box: Box,
  preset?: string,
): BoardOutcome<Scene> {
  const board = scene.artboards.find(({ id }) => id === boardId);
  if (!board) return { ok: false, reason: 'missing' };
  if (box.w < LEAST_BOARD || box.h < LEAST_BOARD) return { ok: false, reason: 'size' };
  const other = scene.artboards.find((one) => one !== board && overlap(one, box));
  if (other) return { ok: false, reason: 'overlap', other: other.id };
  const { preset: former, ...rest } = board;
  const isSameSize = box.w === board.w && box.h === board.h;
  const named = preset ?? (isSameSize ? former : undefined);
  const { x, y, w, h } = box;
  const resized = { ...rest, x, y, w, h, ...(named !== undefined && { preset: named }) };
  const artboards = scene.artboards.map((one) => (one === board ? resized : one));
  return { ok: true, boardId, scene: { ...scene, artboards } };
}

/** Boards that share an edge stand beside each other. */
export const overlap = (one: Box, other: Box) =>
  one.x < other.x + other.w &&
  other.x < one.x + one.w &&
  one.y < other.y + other.h &&
  other.y < one.y + one.h;

/** Where a new board finds room: to the right of all others. */
export function placeForBoard(boards: readonly Artboard[]): { x: number; y: number } {
  if (boards.length === 0) return { x: 0, y: 0 };
  return {
    x: Math.max(...boards.map(({ x, w }) => x + w)) + BOARD_GAP,
    y: Math.min(...boards.map(({ y }) => y)),
  };
}

/** A shape stands on the board that holds its middle. */
export function boardOf(boards: readonly Artboard[], shape: DvgShape): Artboard | undefined {
  const { x, y } = centreOf(shapeBounds(shape));
  return boards.find(
    (board) => x >= board.x && x <= board.x + board.w && y >= board.y && y <= board.y + board.h,
  );
}

/** A board elsewhere, with everything that stands on it. */
export function moveBoard<Scene extends Boards & { readonly shapes: readonly DvgShape[] }>(
  scene: Scene,
  boardId: string,
  dx: number,
  dy: number,
): Scene {
  const { artboards, shapes } = scene;
  const move = ({ x, y, ...board }: Artboard) => ({ ...board, x: x + dx, y: y + dy });
  return {
    ...scene,
    artboards: artboards.map((board) => (board.id === boardId ? move(board) : board)),
    shapes: shapes.map((shape) =>
      boardOf(artboards, shape)?.id === boardId ? translateShape(shape, dx, dy) : shape,
    ),
  };
}
