import type { Node } from '@tiptap/pm/model';
import { NodeSelection, TextSelection, type Command, type Transaction } from '@tiptap/pm/state';
import { lessonSchema } from '../document/schema.ts';

const { nodes } = lessonSchema;

/** The caret in a block, or the block itself where there is nothing to write in. */
export function chooseBlock(tr: Transaction, place: number): Transaction {
  const isText = tr.doc.nodeAt(place)?.isTextblock;
  return tr.setSelection(
    isText ? TextSelection.near(tr.doc.resolve(place + 1)) : NodeSelection.create(tr.doc, place),
  );
}

/** Behind the block that stands at a place. */
export const insertBlockAfter =
  (place: number, block: Node): Command =>
  ({ doc, tr }, dispatch) => {
    const before = doc.nodeAt(place);
    if (!before) return false;
    const end = place + before.nodeSize;
    dispatch?.(chooseBlock(tr.insert(end, block), end).scrollIntoView());
    return true;
  };

/** A section always has a place to write in. */
function takeOut(tr: Transaction, place: number): void {
  const { parent } = tr.doc.resolve(place);
  const end = place + (tr.doc.nodeAt(place)?.nodeSize ?? 0);
  if (parent.childCount === 1) tr.replaceWith(place, end, nodes.paragraph.create());
  else tr.delete(place, end);
}

export const deleteBlock =
  (place: number): Command =>
  ({ doc, tr }, dispatch) => {
    if (!doc.nodeAt(place)) return false;
    takeOut(tr, place);
    dispatch?.(tr.setSelection(TextSelection.near(tr.doc.resolve(Math.max(1, place)), -1)));
    return true;
  };

/** A block, by where it begins, and the side of it on which something lands. */
export interface DropPlace {
  start: number;
  after: boolean;
}

export const dropBlock =
  (from: number, { start, after }: DropPlace): Command =>
  ({ doc, tr }, dispatch) => {
    const [block, beside] = [doc.nodeAt(from), doc.nodeAt(start)];
    if (!block || !beside) return false;
    const to = after ? start + beside.nodeSize : start;
    if (to >= from && to <= from + block.nodeSize) return false;
    tr.insert(to, block);
    takeOut(tr, tr.mapping.map(from, 1));
    const now = tr.mapping.slice(1).map(to, 1);
    dispatch?.(chooseBlock(tr, now).scrollIntoView());
    return true;
  };
