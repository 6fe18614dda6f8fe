import { NodeSelection } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';

/** Told to a block in which somebody wants to go on. */
export const ENTER_BLOCK = 'fe-enter-block';

/** Leads from a chosen block that is one piece into its own editor, which may still have to come. */
export function enterBlock(view: EditorView): void {
  const { selection } = view.state;
  if (selection instanceof NodeSelection)
    view.nodeDOM(selection.from)?.dispatchEvent(new CustomEvent(ENTER_BLOCK));
}
