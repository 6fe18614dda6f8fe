import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import { Transform } from '@tiptap/pm/transform';

/** Keeps an empty line before, between and after tables, where the caret could not get otherwise. */
export const tableBoundary = Extension.create({
  name: 'tableBoundary',
  addProseMirrorPlugins: () => [
    new Plugin({
      appendTransaction(transactions, _before, { doc, tr }) {
        if (!transactions.some(({ docChanged }) => docChanged)) return null;
        const changed = addBoundaries(tr, doc);
        return changed.docChanged ? tr.setMeta('addToHistory', false) : null;
      },
    }),
  ],
});

export const withBoundaries = (doc: Node): Node => addBoundaries(new Transform(doc), doc).doc;

function addBoundaries<Change extends Transform>(change: Change, doc: Node): Change {
  const places: number[] = [];
  doc.forEach((node, place, index) => {
    if (node.type.name !== 'table') return;
    if (index === 0) places.push(0);
    const next = doc.maybeChild(index + 1);
    if (!next || next.type === node.type) places.push(place + node.nodeSize);
  });
  const line = doc.type.schema.nodes['paragraph'];
  // From the last to the first, so that the places before it stay.
  for (const place of places.toReversed()) if (line) change.insert(place, line.create());
  return change;
}
