import { TextSelection, type Command } from '@tiptap/pm/state';
import { lessonSchema } from './schema.ts';

const { nodes } = lessonSchema;

/** At the end of the lesson, with the caret in it. */
export const addSection =
  (title: string): Command =>
  ({ doc, tr }, dispatch) => {
    const section = nodes.section.create(
      { id: crypto.randomUUID(), title },
      nodes.paragraph.create(),
    );
    const end = doc.content.size;
    tr.insert(end, section);
    tr.setSelection(TextSelection.near(tr.doc.resolve(end + 2))).scrollIntoView();
    dispatch?.(tr);
    return true;
  };

/** Right behind the one that stands there. Its blocks get ids of their own. */
export const duplicateSection =
  (place: number, titleOf: (title: string) => string): Command =>
  ({ doc, tr }, dispatch) => {
    const section = doc.nodeAt(place);
    if (section?.type !== nodes.section) return false;
    const attributes = {
      ...section.attrs,
      id: crypto.randomUUID(),
      title: titleOf(String(section.attrs['title'])),
    };
    const copy = nodes.section.create(attributes, section.content);
    dispatch?.(tr.insert(place + section.nodeSize, copy).scrollIntoView());
    return true;
  };
