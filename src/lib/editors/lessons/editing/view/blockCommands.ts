import { NodeSelection, TextSelection, type Command, type EditorState } from '@tiptap/pm/state';
import { lessonSchema } from '../document/schema.ts';

const { nodes } = lessonSchema;

/** A block, by where it begins; nothing while the selection stands in none. */
export interface BlockPlace {
  from: number;
  to: number;
  /** In its section. */
  index: number;
}

/** Blocks are the children of sections. */
export function blockAt({ selection }: Pick<EditorState, 'selection'>): BlockPlace | undefined {
  const { $from } = selection;
  if ($from.depth < 1) return undefined;
  if (selection instanceof NodeSelection && $from.depth === 1)
    return { from: selection.from, to: selection.to, index: $from.index(1) };
  if ($from.depth < 2) return undefined;
  return { from: $from.before(2), to: $from.after(2), index: $from.index(1) };
}

/** A new line within a block that takes marks; code has lines of its own. */
export const breakLine: Command = ({ selection, tr }, dispatch) => {
  const { parent } = selection.$from;
  if (!parent.inlineContent) return false;
  if (parent.type === nodes.code_block) dispatch?.(tr.insertText('\n').scrollIntoView());
  else if (parent.type.contentMatch.matchType(nodes.line_break))
    dispatch?.(tr.replaceSelectionWith(nodes.line_break.create()).scrollIntoView());
  else return false;
  return true;
};

export const duplicateBlock: Command = (state, dispatch) => {
  const place = blockAt(state);
  const node = place && state.doc.nodeAt(place.from);
  if (!node) return false;
  const { tr } = state;
  tr.insert(place.to, node);
  const moved = state.selection.from - place.from;
  tr.setSelection(
    node.isAtom
      ? NodeSelection.create(tr.doc, place.to)
      : TextSelection.near(tr.doc.resolve(place.to + moved)),
  );
  dispatch?.(tr.scrollIntoView());
  return true;
};

/** Past its neighbour, and from the edge of a section into the next one. */
export const moveBlock =
  (step: -1 | 1): Command =>
  (state, dispatch) => {
    const place = blockAt(state);
    const node = place && state.doc.nodeAt(place.from);
    if (!node) return false;
    const { tr, doc, selection } = state;
    const section = doc.resolve(place.from);
    const neighbour = section.parent.maybeChild(place.index + step);
    const beyond = doc.maybeChild(section.index(0) + step);
    let target: number;
    if (neighbour)
      target = step < 0 ? place.from - neighbour.nodeSize : place.to + neighbour.nodeSize;
    // Into the section before or after: over its border, and over ours.
    else if (beyond) target = step < 0 ? section.before(1) - 1 : section.after(1) + 1;
    else return false;
    const isLast = section.parent.childCount === 1;
    tr.insert(target, node);
    const from = tr.mapping.map(place.from, 1);
    // A section always has a place to write in.
    if (isLast) tr.replaceWith(from, from + node.nodeSize, nodes.paragraph.create());
    else tr.delete(from, from + node.nodeSize);
    const at = target < place.from ? target : target - node.nodeSize + (isLast ? 2 : 0);
    const inner = selection.from - place.from;
    tr.setSelection(
      node.isAtom
        ? NodeSelection.create(tr.doc, at)
        : TextSelection.near(tr.doc.resolve(at + inner)),
    );
    dispatch?.(tr.scrollIntoView());
    return true;
  };
