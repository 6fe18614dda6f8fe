import type { BooleanOperation } from '@dovrane/engines/graphics/outlines/booleans.ts';
import { isFillable } from '@dovrane/engines/graphics/scene/fillable.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { newId } from './newIds.ts';

// New outlines of the chosen shapes. What makes them is fetched when it is first asked for.

const changeable = (board: BoardState) => board.chosenShapes.filter(({ locked }) => !locked);

/** One shape of several, where the lowest of them stood. Nothing happens when none would be left. */
export async function combine(board: BoardState, operation: BooleanOperation): Promise<void> {
  const { booleanShape } = await import('@dovrane/engines/graphics/outlines/booleans.ts');
  const parts = changeable(board).filter(isFillable);
  const joined = booleanShape(parts, operation, newId());
  if (!joined) return;
  const [lowest, ...others] = parts.map(({ id }) => id);
  board.pathEdit = null;
  board.commit({
    shapes: board.shapes
      .filter(({ id }) => !others.includes(id))
      .map((shape) => (shape.id === lowest ? joined : shape)),
  });
  board.choose([joined.id]);
}

/** The lines of the chosen shapes become areas. */
export async function outlineSelectedStrokes(board: BoardState): Promise<void> {
  const { outlineStroke } = await import('@dovrane/engines/graphics/outlines/outlineStroke.ts');
  replaceChosen(board, (shape) => outlineStroke(shape, shape.strokeWidth, newId()));
}

export async function growShapes(board: BoardState, distance: number): Promise<void> {
  const { offsetShape } = await import('@dovrane/engines/graphics/outlines/offsetShape.ts');
  replaceChosen(board, (shape) => {
    const { w, h } = shapeBounds(shape);
    // Made smaller than nothing, a shape would turn inside out and grow again.
    return Math.min(w, h) + 2 * distance > 0 ? offsetShape(shape, distance, newId()) : null;
  });
}

/** Each at its place among the others; those without another one stay. */
function replaceChosen(board: BoardState, change: (shape: DvgShape) => DvgShape | null): void {
  const changed = new Map<string, DvgShape>();
  for (const shape of changeable(board)) {
    const other = change(shape);
    if (other) changed.set(shape.id, other);
  }
  if (changed.size === 0) return;
  board.pathEdit = null;
  board.commit({ shapes: board.shapes.map((shape) => changed.get(shape.id) ?? shape) });
  board.choose([...changed.values()].map(({ id }) => id));
}
