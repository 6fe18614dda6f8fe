import { Plugin, PluginKey } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import type { EditorRange } from './commentAnchors.ts';

/** A comment where its words stand now. */
export interface EditorComment extends EditorRange {
  id: string;
  resolved: boolean;
}

const key = new PluginKey<readonly EditorComment[]>('comments');

/** Marks what comments speak of. What is typed at its edges does not join it. */
export const commentHighlights = new Plugin<readonly EditorComment[]>({
  key,
  state: {
    init: () => [],
    apply(tr, before) {
      const replaced: readonly EditorComment[] | undefined = tr.getMeta(key);
      if (replaced) return replaced;
      if (!tr.docChanged) return before;
      return before.map((one) => ({
        ...one,
        from: tr.mapping.map(one.from, 1),
        to: tr.mapping.map(one.to, -1),
      }));
    },
  },
  props: {
    decorations(state) {
      const shown = (key.getState(state) ?? []).filter(
        ({ resolved, from, to }) => !resolved && to > from,
      );
      return DecorationSet.create(
        state.doc,
        shown.map(({ from, to }) => Decoration.inline(from, to, { class: 'fe-comment-hl' })),
      );
    },
  },
});

export const withComments = (comments: readonly EditorComment[]) => [key, comments] as const;
