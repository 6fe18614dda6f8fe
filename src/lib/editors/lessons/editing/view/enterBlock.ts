import { NodeSelection } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';

/** Told to a block in which somebody wants to go on. It takes that up by preventing what else would happen. */
export const ENTER_BLOCK = 'fe-enter-block';

/** Leads from a chosen block that is one piece into its own editor, which may still have to come. */
export function enterBlock(view: EditorView): boolean {
  const { selection } = view.state;
  const block = selection instanceof NodeSelection ? view.nodeDOM(selection.from) : null;
  return block?.dispatchEvent(new CustomEvent(ENTER_BLOCK, { cancelable: true })) === false;
}
