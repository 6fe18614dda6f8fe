import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { translateShape } from '@dovrane/engines/graphics/shapes/place.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { newId } from './newIds.ts';

/** How far a pasted shape stands from the one before it. */
const STEP = 16;

/** Shapes that were copied, also from another drawing of this page. */
let copied: readonly DvgShape[] = [];
let pasted = 0;

export const hasCopies = () => copied.length > 0;

export function copyChosen(board: BoardState): void {
  copied = board.chosenShapes;
  pasted = 0;
}

export function paste(board: BoardState): void {
  pasted += 1;
  place(board, copied, STEP * pasted);
}

export const duplicate = (board: BoardState) => place(board, board.chosenShapes, STEP);

/** Copies on top of all; several of them hold together. */
function place(board: BoardState, shapes: readonly DvgShape[], offset: number): void {
  if (shapes.length === 0) return;
  const ids = new Map(shapes.map(({ id }) => [id, newId()]));
  const groups = shapes.length > 1 ? [newId()] : undefined;
  const copies = shapes.map((shape): DvgShape => {
    const { groups: _groups, ...moved } = translateShape(shape, offset, offset);
    const copy: DvgShape = {
      ...moved,
      id: ids.get(shape.id) ?? newId(),
      ...(groups && { groups }),
    };
    // A text that was copied with its path follows the copy.
    if (copy.kind !== 'text' || !copy.pathId) return copy;
    return { ...copy, pathId: ids.get(copy.pathId) ?? copy.pathId };
  });
  board.commit({ shapes: [...board.shapes, ...copies] });
  board.choose(copies.map(({ id }) => id));
  board.tool = 'select';
}
