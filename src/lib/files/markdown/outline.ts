import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Plugin, PluginKey } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';

/** A heading of a text. */
export interface OutlineEntry {
  id: string;
  text: string;
  level: number;
}

type PlacedHeading = OutlineEntry & { from: number; to: number };

/** The headings of the first three levels. */
export function outlineOf(doc: Node): OutlineEntry[] {
  return headingsIn(doc)
    .filter(({ text }) => text !== '')
    .map(({ id, text, level }) => ({ id, text, level }));
}

function headingsIn(doc: Node): PlacedHeading[] {
  const found: PlacedHeading[] = [];
  doc.descendants((node, from) => {
    const level = Number(node.attrs['level']);
    if (node.type.name === 'heading' && level <= 3) {
      const text = node.textContent.trim();
      const name = text.toLowerCase().replaceAll(/[^a-z\d]+/g, '-');
      const id = `h-${found.length}-${name.slice(0, 60)}`;
      found.push({ id, text, level, from, to: from + node.nodeSize });
    }
    return !node.isTextblock;
  });
  return found;
}

const key = new PluginKey<DecorationSet>('headingIds');

/** Headings can be found by the ids of the outline. */
export const headingIds = Extension.create({
  name: 'headingIds',
  addProseMirrorPlugins() {
    const mark = (doc: Node) =>
      DecorationSet.create(
        doc,
        headingsIn(doc).map(({ from, to, id }) => Decoration.node(from, to, { id })),
      );
    return [
      new Plugin<DecorationSet>({
        key,
        state: {
          init: (_config, { doc }) => mark(doc),
          apply: ({ docChanged, doc }, marks) => (docChanged ? mark(doc) : marks),
        },
        props: { decorations: (state) => key.getState(state) },
      }),
    ];
  },
});

/** Where a text is scrolled to, in pixels. */
interface Scrolled {
  offset: number;
  visible: number;
  whole: number;
}

const EDGE = 8;

/** The index of the heading under which somebody reads, by where each of them stands. */
export function currentHeading(tops: readonly number[], scrolled: Scrolled): number {
  const { offset, visible, whole } = scrolled;
  if (offset <= EDGE) return 0;
  if (offset + visible >= whole - EDGE) return tops.length - 1;
  return Math.max(
    0,
    tops.findLastIndex((top) => top <= offset + visible * 0.3),
  );
}
