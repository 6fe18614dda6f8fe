import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import {
  alignShapes,
  distributeShapes,
  reorderShapes,
  type AlignEdge,
} from '@dovrane/engines/graphics/shapes/arrange.ts';
import { translateShape } from '@dovrane/engines/graphics/shapes/place.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { newId } from './newIds.ts';

// What is done with the chosen shapes, by keys and by bars. Each is one step of undo.

/** Whether something is chosen that can be changed: locked shapes stay as they are. */
export const mayArrange = (board: BoardState) => board.chosenShapes.some(({ locked }) => !locked);

const changeable = (board: BoardState) =>
  new Set(board.chosenShapes.filter(({ locked }) => !locked).map(({ id }) => id));

export const align = (board: BoardState, edge: AlignEdge) =>
  board.commit({ shapes: alignShapes(board.shapes, changeable(board), edge) });

export const distribute = (board: BoardState, axis: 'h' | 'v') =>
  board.commit({ shapes: distributeShapes(board.shapes, changeable(board), axis) });

export const reorder = (board: BoardState, forward: boolean, toTheEnd: boolean) =>
  board.commit({ shapes: reorderShapes(board.shapes, changeable(board), forward, toTheEnd) });

export const nudge = (board: BoardState, dx: number, dy: number) =>
  changeChosen(board, (shape) => translateShape(shape, dx, dy));

export function changeChosen(board: BoardState, change: (shape: DvgShape) => DvgShape): void {
  const ids = changeable(board);
  board.commit({
    shapes: board.shapes.map((shape) => (ids.has(shape.id) ? change(shape) : shape)),
  });
}

export function deleteChosen(board: BoardState): void {
  const ids = changeable(board);
  if (ids.size === 0) return;
  board.commit({ shapes: board.shapes.filter(({ id }) => !ids.has(id)) });
  board.choose([]);
}

export function group(board: BoardState): void {
  const id = newId();
  if (changeable(board).size > 1) changeChosen(board, (shape) => ({ ...shape, groups: [id] }));
}

export const ungroup = (board: BoardState) =>
  changeChosen(board, ({ groups: _groups, ...shape }) => shape);

/** Hides or locks all that is chosen, or takes that back where nothing else is left to do. */
export function toggleChosen(board: BoardState, state: 'hidden' | 'locked'): void {
  const isOn = board.chosenShapes.some((shape) => !shape[state]);
  board.commit({
    shapes: board.shapes.map((shape) =>
      board.isChosen(shape.id) ? { ...shape, [state]: isOn } : shape,
    ),
  });
}
