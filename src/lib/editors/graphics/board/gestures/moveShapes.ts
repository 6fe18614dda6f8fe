import type { DvgShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { boxAround, shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { translateShape } from '@dovrane/engines/graphics/shapes/place.ts';
import { gapMarkers, snapMove } from '@dovrane/engines/graphics/shapes/snap.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { MoveDrag } from '../state/gesture.ts';
import type { BoardPointer } from './pointer.ts';
import { GRID, SNAP } from './settings.ts';
import { guidePlaces, snapTargets } from './snapping.ts';

/** The chosen shapes follow the pointer. */
export function beginMove(board: BoardState, { at }: BoardPointer): void {
  board.gesture = dragFrom(board, at) ?? board.gesture;
}

/** Nothing when none of them can be moved. */
export function dragFrom(board: BoardState, start: Point): MoveDrag | undefined {
  const moving = board.chosenShapes.filter(({ locked }) => !locked);
  const baseBox = boxAround(moving.map(shapeBounds));
  if (!baseBox) return undefined;
  const bases = new Map(moving.map((shape) => [shape.id, shape]));
  const ids = new Set(bases.keys());
  const { xs, ys } = guidePlaces(board);
  const shapes = board.shapes.filter(({ id, hidden }) => !hidden && !ids.has(id));
  return {
    type: 'move',
    start,
    baseBox,
    bases,
    moved: false,
    snapTargets: snapTargets(board, ids),
    staticGXs: xs,
    staticGYs: ys,
    staticTargets: shapes.map(shapeBounds),
  };
}

export function move(board: BoardState, drag: MoveDrag, pointer: BoardPointer): void {
  if (!drag.moved && pointer.at.x === drag.start.x && pointer.at.y === drag.start.y) return;
  const { dx, dy } = movedBy(board, drag, pointer.at, pointer.alt);
  const moved = (shape: DvgShape) => {
    const base = drag.bases.get(shape.id);
    return base ? translateShape(base, dx, dy) : shape;
  };
  board.gesture = { ...drag, moved: true };
  board.live({ shapes: board.shapes.map(moved) });
}

/** How far they are moved, until they stand in line with others; the board shows with what. */
export function movedBy(board: BoardState, drag: MoveDrag, to: Point, isFree: boolean) {
  const { start, baseBox, staticTargets } = drag;
  const raw = { dx: to.x - start.x, dy: to.y - start.y };
  const { dx, dy, guides } = snapped(board, drag, raw, isFree);
  board.snapGuides = guides;
  board.gaps = gapMarkers({ ...baseBox, x: baseBox.x + dx, y: baseBox.y + dy }, staticTargets);
  return { dx, dy };
}

function snapped(
  board: BoardState,
  drag: MoveDrag,
  raw: { dx: number; dy: number },
  isFree: boolean,
) {
  const { baseBox, staticGXs, staticGYs } = drag;
  if (isFree) return { ...raw, guides: [] };
  const targets = board.hasGrid ? [] : drag.snapTargets;
  const reach = SNAP / board.zoom;
  const snap = snapMove(baseBox, raw.dx, raw.dy, targets, reach, staticGXs, staticGYs);
  if (!board.hasGrid) return snap;
  // Where nothing else was met, the left and the upper edge lie on the grid.
  const met = (axis: 'x' | 'y') => snap.guides.some((guide) => axis in guide);
  const onGrid = (from: number, by: number) => Math.round((from + by) / GRID) * GRID - from;
  return {
    dx: met('x') ? snap.dx : onGrid(baseBox.x, raw.dx),
    dy: met('y') ? snap.dy : onGrid(baseBox.y, raw.dy),
    guides: snap.guides,
  };
}
