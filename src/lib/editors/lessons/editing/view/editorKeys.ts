import { baseKeymap, toggleMark } from '@tiptap/pm/commands';
import { undoInputRule } from '@tiptap/pm/inputrules';
import { keymap } from '@tiptap/pm/keymap';
import type { Plugin } from '@tiptap/pm/state';
import { lessonSchema } from '../document/schema.ts';
import { breakLine, duplicateBlock, moveBlock } from './blockCommands.ts';

const { marks } = lessonSchema;

/** Whoever edits links listens for it at the editor. */
export const OPEN_LINK = 'fe-open-link';

/** Of what was done here: the room knows it. */
export interface Steps {
  undo(): boolean;
  redo(): boolean;
}

export const editorKeys = ({ undo, redo }: Steps): Plugin[] => [
  keymap({
    Backspace: undoInputRule,
    'Mod-z': () => undo(),
    'Mod-y': () => redo(),
    'Shift-Mod-z': () => redo(),
    'Mod-b': toggleMark(marks.bold),
    'Mod-i': toggleMark(marks.italic),
    'Mod-e': toggleMark(marks.code),
    'Shift-Enter': breakLine,
    'Mod-d': duplicateBlock,
    'Alt-Shift-ArrowUp': moveBlock(-1),
    'Alt-Shift-ArrowDown': moveBlock(1),
    'Mod-k'({ selection }, _dispatch, view) {
      if (selection.empty || !view) return false;
      view.dom.dispatchEvent(new CustomEvent(OPEN_LINK, { bubbles: true }));
      return true;
    },
  }),
  keymap(baseKeymap),
];
