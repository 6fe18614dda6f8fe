import type { Point, TextShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { newId } from '../commands/newIds.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { moveSpans } from './moveSpans.ts';

const LINE = 1.2;

/** A new text; its first line stands on the point. */
export function beginText(board: BoardState, at: Point): void {
  const { stroke, fontSize, fontFamily, bold, italic, letterSpacing } = board.style;
  board.choose([]);
  board.pendingText = {
    x: at.x,
    y: at.y,
    value: '',
    fontSize,
    lineHeight: LINE,
    color: stroke,
    fontFamily,
    bold,
    italic,
    letterSpacing,
  };
}

export function editText(board: BoardState, shape: TextShape): void {
  const { x, y, text, fontSize, lineHeight = LINE, fill, fontFamily } = shape;
  board.choose([shape.id]);
  board.pendingText = {
    x,
    y,
    value: text,
    editId: shape.id,
    fontSize,
    lineHeight,
    color: fill,
    fontFamily,
    bold: shape.bold ?? false,
    italic: shape.italic ?? false,
    letterSpacing: shape.letterSpacing ?? 0,
  };
}

/** What was being written becomes a text of the drawing. One that did not change makes no step, an empty one goes. */
export function commitPendingText(board: BoardState): void {
  const { pendingText: pending } = board;
  if (!pending) return;
  board.pendingText = null;
  const value = pending.value.trim();
  if (pending.editId === undefined) {
    if (value === '') return;
    const shape = newText(board, { x: pending.x, y: pending.y }, value);
    board.commit({ shapes: [...board.shapes, shape] });
    board.choose([shape.id]);
    board.tool = 'select';
    return;
  }
  const shape = board.byId.get(pending.editId);
  if (shape?.kind !== 'text' || value === shape.text) return;
  if (value === '') {
    board.commit({ shapes: board.shapes.filter((one) => one !== shape) });
    return board.choose([...board.chosen].filter((id) => id !== shape.id));
  }
  const { spans, ...rest } = shape;
  const moved = spans && moveSpans(shape.text, value, spans);
  const written: TextShape = { ...rest, text: value, ...(moved?.length && { spans: moved }) };
  board.commit({ shapes: board.shapes.map((one) => (one === shape ? written : one)) });
}

export const cancelPendingText = (board: BoardState) => void (board.pendingText = null);

export function newText({ style }: BoardState, { x, y }: Point, text: string): TextShape {
  const { stroke, fontSize, fontFamily, bold, italic, letterSpacing, opacity } = style;
  return {
    id: newId(),
    kind: 'text',
    x,
    y,
    text,
    fontSize,
    stroke: 'none',
    strokeWidth: 0,
    fill: stroke,
    fontFamily,
    ...(bold && { bold }),
    ...(italic && { italic }),
    ...(letterSpacing !== 0 && { letterSpacing }),
    ...(opacity < 1 && { opacity }),
  };
}
