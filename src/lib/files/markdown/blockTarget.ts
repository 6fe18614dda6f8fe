import { Extension, type Editor } from '@tiptap/core';
import { Plugin, PluginKey } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';

interface Target {
  index: number | null;
}

const key = new PluginKey<DecorationSet>('blockTarget');

/** Marks the block that somebody was led to. */
export const blockTarget = Extension.create({
  name: 'blockTarget',
  addProseMirrorPlugins: () => [
    new Plugin<DecorationSet>({
      key,
      state: {
        init: () => DecorationSet.empty,
        apply(transaction, marked) {
          const { doc, mapping } = transaction;
          const target: Target | undefined = transaction.getMeta(key);
          if (!target) return marked.map(mapping, doc);
          const block = target.index === null ? null : doc.maybeChild(target.index);
          if (!block) return DecorationSet.empty;
          const place = doc.children
            .slice(0, target.index ?? 0)
            .reduce((sum, { nodeSize }) => sum + nodeSize, 0);
          const mark = Decoration.node(place, place + block.nodeSize, { class: 'md-block-target' });
          return DecorationSet.create(doc, [mark]);
        },
      },
      props: { decorations: (state) => key.getState(state) },
    }),
  ],
});

/** Marks a block of the text; none without an index. */
export function markBlock(editor: Editor, index: number | null): void {
  if (editor.isDestroyed) return;
  const target: Target = { index };
  editor.view.dispatch(editor.state.tr.setMeta(key, target).setMeta('addToHistory', false));
}
