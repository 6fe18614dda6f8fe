import { findParentNode, type Editor } from '@tiptap/core';

/** Puts an empty paragraph beside the table around the caret, and the caret into it. */
export function insertBesideTable(editor: Editor, side: 'before' | 'after'): void {
  const table = findParentNode(({ type }) => type.name === 'table')(editor.state.selection);
  if (!table) return;
  const place = side === 'before' ? table.pos : table.pos + table.node.nodeSize;
  editor
    .chain()
    .insertContentAt(place, { type: 'paragraph' })
    .focus(place + 1)
    .run();
}
