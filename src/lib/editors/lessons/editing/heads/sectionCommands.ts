import { TextSelection, type Command } from '@tiptap/pm/state';
import { lessonSchema } from '../document/schema.ts';

const { nodes } = lessonSchema;

/** Its neighbour goes to the other side: who is in the section stays where they are. */
export const moveSection =
  (place: number, step: -1 | 1): Command =>
  ({ doc, tr }, dispatch) => {
    const section = doc.nodeAt(place);
    const neighbour = doc.maybeChild(doc.resolve(place).index(0) + step);
    if (!section || !neighbour) return false;
    const [from, to] =
      step < 0
        ? [place - neighbour.nodeSize, place + section.nodeSize]
        : [place + section.nodeSize, place];
    tr.delete(from, from + neighbour.nodeSize);
    dispatch?.(tr.insert(tr.mapping.map(to), neighbour));
    return true;
  };

export const addSectionAfter =
  (place: number): Command =>
  ({ doc, tr }, dispatch) => {
    const end = place + (doc.nodeAt(place)?.nodeSize ?? 0);
    const section = nodes.section.create({ id: crypto.randomUUID() }, nodes.paragraph.create());
    tr.insert(end, section).setSelection(TextSelection.create(tr.doc, end + 2));
    dispatch?.(tr.scrollIntoView());
    return true;
  };

/** A lesson always has a section. */
export const deleteSection =
  (place: number): Command =>
  ({ doc, tr }, dispatch) => {
    const section = doc.nodeAt(place);
    if (!section || doc.childCount < 2) return false;
    tr.delete(place, place + section.nodeSize);
    dispatch?.(tr.setSelection(TextSelection.near(tr.doc.resolve(place), -1)).scrollIntoView());
    return true;
  };
