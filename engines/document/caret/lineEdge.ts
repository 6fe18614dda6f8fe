import type { PageRenderer } from '../pages/pageRenderer.ts';
import type { Active, TextOf } from '../commands/activeText.ts';
import type { CodePoints } from '../../text/codePoints.ts';

export const caretOf = (view: PageRenderer, { block, cell }: Active, byte: number) =>
  cell ? view.cellCaretAt(block, cell.row, cell.col, byte) : view.caretAt(block, byte);

export const boxesOf = (view: PageRenderer, { block, cell }: TextOf, from: number, to: number) =>
  cell
    ? view.cellSelectionRects(block, cell.row, cell.col, from, to)
    : view.selectionRectsFor(block, from, to);

/** Where the line begins or ends on which a caret stands. */
export function lineEdgeOffset(
  view: PageRenderer,
  at: Active,
  text: CodePoints,
  byte: number,
  edge: 'start' | 'end',
): number | undefined {
  const length = text.byteLength;
  if (length === 0) return 0;
  const caret = caretOf(view, at, byte);
  const line =
    caret &&
    boxesOf(view, at, 0, length).find(
      ({ page, y }) => page === caret.page && Math.abs(y - caret.y) <= 0.5,
    );
  if (!caret || !line) return undefined;
  const x = edge === 'start' ? line.x + 0.5 : line.x + line.w - 0.5;
  const hit = view.hitTest(caret.page, x, caret.y + caret.h / 2);
  const isHere = hit?.block === at.block && hit.row === at.cell?.row && hit.col === at.cell?.col;
  let offset = hit && isHere ? hit.byte : edge === 'start' ? 0 : length;
  // Behind the last letter of a line begins the next one.
  const isOnNext = () => caretOf(view, at, offset)?.y !== caret.y;
  if (edge === 'start') return offset;
  while (offset > 0 && isOnNext()) {
    offset = text.toBytes(text.fromBytes(offset) - 1);
  }
  return offset;
}
