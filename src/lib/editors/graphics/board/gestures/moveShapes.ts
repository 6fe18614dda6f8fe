import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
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
  const moving = board.chosenShapes.filter(({ locked }) => !locked);
  const baseBox = boxAround(moving.map(shapeBounds));
  if (!baseBox) return;
  const bases = new Map(moving.map((shape) => [shape.id, shape]));
  const ids = new Set(bases.keys());
  const { xs, ys } = guidePlaces(board);
  const shapes = board.shapes.filter(({ id, hidden }) => !hidden && !ids.has(id));
  board.gesture = {
    type: 'move',
    start: at,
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
  const raw = { dx: pointer.at.x - drag.start.x, dy: pointer.at.y - drag.start.y };
  if (!drag.moved && raw.dx === 0 && raw.dy === 0) return;
  const { dx, dy, guides } = snapped(board, drag, raw, pointer.alt);
  const { baseBox, bases } = drag;
  board.snapGuides = guides;
  board.gaps = gapMarkers({ ...baseBox, x: baseBox.x + dx, y: baseBox.y + dy }, drag.staticTargets);
  const moved = (shape: DvgShape) => {
    const base = bases.get(shape.id);
    return base ? translateShape(base, dx, dy) : shape;
  };
  board.gesture = { ...drag, moved: true };
  board.live({ shapes: board.shapes.map(moved) });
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
