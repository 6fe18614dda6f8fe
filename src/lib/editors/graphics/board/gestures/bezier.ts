import { subpathBounds } from '@dovrane/engines/graphics/paths/path.ts';
import { writePathData } from '@dovrane/engines/graphics/paths/pathData.ts';
import type { PathShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { newId } from '../commands/newIds.ts';
import { besides } from '../commands/styling.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { BoardPointer } from './pointer.ts';
import { NODE_REACH, TOUCH_REACH } from './settings.ts';
import { snapPoint } from './snapping.ts';

/** Each press is an anchor, and pulling it bends the path there. A press on the first one closes the path. */
export function pressBezier(board: BoardState, pointer: BoardPointer): void {
  const anchors = board.bezier?.anchors ?? [];
  const [first] = anchors;
  const reach = (pointer.isTouch ? TOUCH_REACH : NODE_REACH) / board.zoom;
  const isOnFirst = first && Math.hypot(pointer.at.x - first.x, pointer.at.y - first.y) <= reach;
  if (isOnFirst && anchors.length > 1) return finishBezierPath(board, 'closed');
  const at = snapPoint(board, pointer.at, pointer.alt);
  board.bezier = { anchors: [...anchors, at], cursor: null, pulled: anchors.length };
}

export function moveBezier(board: BoardState, { at, isDown }: BoardPointer): void {
  const { bezier } = board;
  const anchor = bezier?.anchors[bezier.pulled];
  if (!bezier) return;
  if (!anchor || !isDown) {
    board.bezier = { ...bezier, cursor: at };
    return;
  }
  const cin = { x: 2 * anchor.x - at.x, y: 2 * anchor.y - at.y };
  const anchors = bezier.anchors.with(bezier.pulled, { ...anchor, cin, cout: at });
  board.bezier = { ...bezier, anchors };
}

export function releaseBezier(board: BoardState): void {
  if (board.bezier) board.bezier = { ...board.bezier, pulled: -1 };
}

export const cancelBezier = (board: BoardState) => void (board.bezier = null);

/** The path in progress joins the drawing. */
export function finishBezierPath(board: BoardState, end: 'closed' | 'open'): void {
  const anchors = board.bezier?.anchors ?? [];
  board.bezier = null;
  board.snapGuides = [];
  if (anchors.length < 2) return;
  const closed = end === 'closed';
  const subpaths = [{ anchors, closed }];
  const { stroke, strokeWidth, fill } = board.style;
  const shape: PathShape = {
    id: newId(),
    kind: 'path',
    d: writePathData(subpaths),
    tx: 0,
    ty: 0,
    sx: 1,
    sy: 1,
    bbox: subpathBounds(subpaths),
    stroke,
    strokeWidth,
    fill: closed ? fill : 'none',
    ...besides(board, { isArea: closed }),
  };
  board.commit({ shapes: [...board.shapes, shape] });
  board.choose([shape.id]);
  board.tool = 'select';
}
