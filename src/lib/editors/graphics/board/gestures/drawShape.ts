import type { DvgShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { newId } from '../commands/newIds.ts';
import { besides } from '../commands/styling.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { Tool } from '../state/gesture.ts';
import type { BoardPointer } from './pointer.ts';
import { LEAST_SHAPE } from './settings.ts';
import { snapPoint } from './snapping.ts';

const DRAWN = ['pen', 'rect', 'ellipse', 'line', 'arrow'] as const;
type DrawnKind = (typeof DRAWN)[number];
export const isDrawn = (tool: Tool): tool is DrawnKind => DRAWN.some((kind) => kind === tool);

export function beginDrawing(board: BoardState, kind: DrawnKind, pointer: BoardPointer): void {
  const press = kind === 'pen' ? pointer.at : snapPoint(board, pointer.at, pointer.alt);
  board.gesture = { type: 'draw', press, shape: shapeBetween(board, kind, press, press) };
}

export function drawTo(
  board: BoardState,
  { shape, press }: { shape: DvgShape; press: Point },
  pointer: BoardPointer,
): void {
  if (shape.kind === 'pen') {
    const points = [...shape.points, pointer.at];
    board.gesture = { type: 'draw', press, shape: { ...shape, points } };
    return;
  }
  if (!isDrawn(shape.kind as Tool)) return;
  const to = snapPoint(board, pointer.at, pointer.alt);
  const next = shapeBetween(board, shape.kind as DrawnKind, press, to);
  board.gesture = { type: 'draw', press, shape: { ...next, id: shape.id } };
}

/** What was drawn joins the others; a click alone draws nothing, but a dot with the pen. */
export function endDrawing(board: BoardState, shape: DvgShape): void {
  if (!isKept(shape)) return;
  const isArea = shape.kind === 'rect' || shape.kind === 'ellipse';
  board.commit({ shapes: [...board.shapes, { ...shape, ...besides(board, { isArea }) }] });
  // Whoever draws by hand goes on drawing; of anything else one wants to change what one just made.
  if (shape.kind === 'pen' || board.isToolKept) return board.choose([]);
  board.choose([shape.id]);
  board.tool = 'select';
}

function isKept(shape: DvgShape): boolean {
  switch (shape.kind) {
    case 'rect':
      return shape.w >= LEAST_SHAPE && shape.h >= LEAST_SHAPE;
    case 'ellipse':
      return 2 * shape.rx >= LEAST_SHAPE && 2 * shape.ry >= LEAST_SHAPE;
    case 'line':
    case 'arrow':
      return Math.hypot(shape.x2 - shape.x1, shape.y2 - shape.y1) >= LEAST_SHAPE;
    default:
      return true;
  }
}

/** A new shape from one corner or end to the other. */
export function shapeBetween(
  { style }: Pick<BoardState, 'style'>,
  kind: DrawnKind,
  from: Point,
  to: Point,
): DvgShape {
  const { stroke, strokeWidth, fill } = style;
  const look = { id: newId(), stroke, strokeWidth, fill };
  const [x, y] = [Math.min(from.x, to.x), Math.min(from.y, to.y)];
  const [w, h] = [Math.abs(to.x - from.x), Math.abs(to.y - from.y)];
  switch (kind) {
    case 'pen':
      return { ...look, kind, fill: 'none', points: [from] };
    case 'rect':
      return { ...look, kind, x, y, w, h };
    case 'ellipse':
      return { ...look, kind, cx: x + w / 2, cy: y + h / 2, rx: w / 2, ry: h / 2 };
    case 'line':
    case 'arrow':
      return { ...look, kind, fill: 'none', x1: from.x, y1: from.y, x2: to.x, y2: to.y };
  }
}
