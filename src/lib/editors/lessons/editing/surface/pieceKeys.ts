import { keymap } from '@tiptap/pm/keymap';
import { NodeSelection } from '@tiptap/pm/state';
import { insertBlockAfter } from '../blocks/changeBlocks.ts';
import { lessonSchema } from '../document/schema.ts';
import { enterBlock } from '../view/enterBlock.ts';

/** Of a chosen block that is one piece: into its editor, and on to a new line below it. */
export const pieceKeys = keymap({
  Enter: (_state, _dispatch, view) => view !== undefined && enterBlock(view),
  'Mod-Enter'(state, dispatch, view) {
    const { selection } = state;
    if (!(selection instanceof NodeSelection)) return false;
    return insertBlockAfter(selection.from, lessonSchema.nodes.paragraph.create())(
      state,
      dispatch,
      view,
    );
  },
});
