import type { Box, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { snapMove } from '@dovrane/engines/graphics/shapes/snap.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { GRID, SNAP } from './settings.ts';

/** What can be met: boards and guides always, and the shapes that stay where they are. */
export function snapTargets(board: BoardState, moving: ReadonlySet<string>): Box[] {
  const shapes = board.shapes.filter(({ id, hidden }) => !hidden && !moving.has(id));
  return [...board.boards, ...shapes.map(shapeBounds)].filter((box) => isSeen(board, box));
}

/** Nobody means to meet what is out of sight. */
function isSeen({ pan, zoom, size }: BoardState, { x, y, w, h }: Box): boolean {
  const [left, top] = [pan.x + x * zoom, pan.y + y * zoom];
  return left < size.w && top < size.h && left + w * zoom > 0 && top + h * zoom > 0;
}

export const guidePlaces = ({ guides }: BoardState) => ({
  xs: guides.filter(({ axis }) => axis !== 'h').map(({ pos }) => pos),
  ys: guides.filter(({ axis }) => axis === 'h').map(({ pos }) => pos),
});

/** Where a point lands that is drawn or dragged. With Alt it stays under the pointer. */
export function snapPoint(board: BoardState, at: Point, isFree: boolean, not = new Set<string>()) {
  if (isFree) {
    board.snapGuides = [];
    return at;
  }
  const { xs, ys } = guidePlaces(board);
  const targets = board.hasGrid ? [] : snapTargets(board, not);
  const snap = snapMove({ ...at, w: 0, h: 0 }, 0, 0, targets, SNAP / board.zoom, xs, ys);
  board.snapGuides = snap.guides;
  const onGrid = (place: number) => Math.round(place / GRID) * GRID;
  const met = {
    x: snap.guides.some((guide) => 'x' in guide),
    y: snap.guides.some((guide) => 'y' in guide),
  };
  return {
    x: board.hasGrid && !met.x ? onGrid(at.x) : at.x + snap.dx,
    y: board.hasGrid && !met.y ? onGrid(at.y) : at.y + snap.dy,
  };
}
