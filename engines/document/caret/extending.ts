import type { TextEnd } from '../commands/selection.ts';
import type { CrdtEditor } from '../crdtEditor.ts';
import type { PageRenderer } from '../pages/pageRenderer.ts';
import { CodePoints } from '../../text/codePoints.ts';

// Where the end of a selection goes that somebody draws on over paragraphs. Tables are passed as a whole.

interface Laid {
  crdt: CrdtEditor;
  view: PageRenderer;
}

const textOf = (crdt: CrdtEditor, block: number) => new CodePoints(crdt.paragraphText(block));

/** The first place of a block, or its last; `from` itself where there is no such block. */
function edgeOf(crdt: CrdtEditor, block: number, step: 1 | -1, from: TextEnd): TextEnd {
  if (block < 0 || block >= crdt.blockCount()) return from;
  return { block, byte: step === 1 ? 0 : textOf(crdt, block).byteLength };
}

/** One letter on, or one word. */
export function endBeside(crdt: CrdtEditor, from: TextEnd, step: 1 | -1, isWord: boolean): TextEnd {
  const { block, byte } = from;
  const text = textOf(crdt, block);
  const at = text.fromBytes(byte);
  const next = isWord ? text.wordBoundary(at, step) : at + step;
  const isHere = next !== at && next >= 0 && next <= text.count;
  return isHere ? { block, byte: text.toBytes(next) } : edgeOf(crdt, block + step, step, from);
}

/** The line above or below, at the same place of it. */
export function endOnNextLine(
  { crdt, view }: Laid,
  from: TextEnd,
  step: 1 | -1,
  x: number,
): TextEnd {
  const { block, byte } = from;
  const last = step === 1 ? textOf(crdt, block).byteLength : 0;
  const [caret, edge] = [view.caretAt(block, byte), view.caretAt(block, last)];
  const isLast = !caret || !edge || (edge.page === caret.page && Math.abs(edge.y - caret.y) < 0.5);
  if (!isLast) {
    const y = step === 1 ? caret.y + caret.h * 1.5 : caret.y - caret.h / 2;
    const hit = view.hitTest(caret.page, x, y);
    return hit?.block === block ? { block, byte: hit.byte } : endBeside(crdt, from, step, false);
  }
  const next = edgeOf(crdt, block + step, step, { block, byte: last });
  const line = next.block === block ? undefined : view.caretAt(next.block, next.byte);
  const hit = line && view.hitTest(line.page, x, line.y + line.h / 2);
  return hit?.block === next.block && hit.row === undefined ? { ...next, byte: hit.byte } : next;
}

/** The beginning of the document, or its end. */
export const endOfAll = (crdt: CrdtEditor, edge: 'start' | 'end'): TextEnd =>
  edge === 'start'
    ? { block: 0, byte: 0 }
    : edgeOf(crdt, crdt.blockCount() - 1, -1, { block: 0, byte: 0 });
