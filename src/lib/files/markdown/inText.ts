import type { ChainedCommands, Editor } from '@tiptap/core';

/** Commands after which one writes on: the text has the focus before the next key arrives. */
export function inText(editor: Editor): ChainedCommands {
  editor.view.focus();
  return editor.chain();
}
