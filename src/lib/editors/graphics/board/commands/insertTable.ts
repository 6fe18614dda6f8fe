import { shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { newTable } from '@dovrane/engines/graphics/tables/cells.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { toScene } from '../view/view.ts';
import { newId } from './newIds.ts';

/** An empty table in the middle of what one sees. */
export function insertTable(board: BoardState): void {
  const { w, h } = shapeBounds(newTable('', { x: 0, y: 0 }, 3, 3));
  const middle = toScene(board, { x: board.size.w / 2, y: board.size.h / 2 });
  const corner = { x: Math.round(middle.x - w / 2), y: Math.round(middle.y - h / 2) };
  const table = newTable(newId(), corner, 3, 3);
  board.commit({ shapes: [...board.shapes, table] });
  board.choose([table.id]);
  board.tool = 'select';
}
