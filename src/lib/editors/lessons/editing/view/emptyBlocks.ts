import { Plugin } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';

/** The block in which the caret stands says what it is for, as long as it is empty. */
export const emptyBlocks = (wordsFor: (type: string) => string | undefined): Plugin =>
  new Plugin({
    props: {
      decorations({ doc, selection: { $from, empty } }) {
        const { parent, depth } = $from;
        if (!empty || depth !== 2 || !parent.isTextblock || parent.content.size > 0) return null;
        const words = wordsFor(parent.type.name);
        if (words === undefined) return null;
        const looks = { class: 'fe-empty-ph', 'data-ph': words };
        return DecorationSet.create(doc, [Decoration.node($from.before(), $from.after(), looks)]);
      },
    },
  });
