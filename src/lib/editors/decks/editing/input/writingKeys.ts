import { isShortcutKey, typedCharacter } from '#lib/core/keyboard.ts';
import { inTableOrder } from '../acts/tables.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

const WRITING = /^(Backspace|Delete|Enter)$/;

/** What a key does while the caret stands in text. */
export function pressWhileWriting(
  editor: PresentationEditor,
  event: KeyboardEvent,
  key: string,
): boolean {
  const { text, view, input, readOnly } = editor;
  if (!text?.caret) return false;
  const isShortcut = isShortcutKey(event);
  if (!WRITING.test(key) && typedCharacter(event) === null) editor.liftPen();
  if (key === 'Escape') {
    const { shape } = text.caret;
    text.leave();
    editor.selectShapes([shape]);
    return true;
  }
  if (isShortcut && key === 'a') {
    text.selectAll(...view);
    show(editor);
    return true;
  }
  if (key === 'ArrowUp' || key === 'ArrowDown') {
    text.moveLine(key === 'ArrowUp' ? -1 : 1, event.shiftKey, ...view);
    show(editor);
    return true;
  }
  if (key === 'Tab' && !isShortcut && !event.altKey) return pressTab(editor, event.shiftKey);
  // The field takes what is written, since an input method may still change it.
  if (input.isInField && typedCharacter(event) !== null) return false;
  if (readOnly && (key === 'Enter' || isShortcut)) return false;
  const outcome = text.handleKey(editor.core, editor.current, ...view, event);
  if (outcome === 'edited') editor.changed(view[0].shapes);
  else if (outcome === 'moved') show(editor);
  return outcome !== null;
}

function show(editor: PresentationEditor): void {
  editor.input.showFocus();
  editor.render();
  editor.told();
}

/** To the next cell of a table; at the beginning of a paragraph one level further in, else a tab in the text. */
function pressTab(editor: PresentationEditor, isBack: boolean): boolean {
  const { text, scene, readOnly } = editor;
  const caret = text?.caret;
  if (!caret) return false;
  if (scene.shapes[caret.shape]?.cell) {
    const next = inTableOrder(scene.shapes, caret.shape, isBack ? -1 : 1);
    if (next !== undefined) editor.writeIn(next, { all: true });
    else if (!isBack && !readOnly) addRow(editor);
    return true;
  }
  if (readOnly) return false;
  if (caret.byte === 0 || isBack) editor.adjustIndent(isBack ? -1 : 1);
  else editor.editText((text, on) => text.replaceSelected(...on, '\t'));
  return true;
}

/** Behind the last cell a table goes on. */
function addRow(editor: PresentationEditor): void {
  const caret = editor.text?.caret;
  if (!caret || !editor.tableInsertRow(true)) return;
  const next = inTableOrder(editor.scene.shapes, caret.shape, 1);
  if (next !== undefined) editor.writeIn(next);
}
