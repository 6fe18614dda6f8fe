import { normalizePastedText } from '@dovrane/engines/text/normalizePastedText.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

/** Under this type the clipboard of the system says which copy of ours it holds. */
const OWN_TYPE = 'application/x-dovrane-shapes';

export function copyOrCut(editor: PresentationEditor, event: ClipboardEvent): boolean {
  const { text, view, clipboard, readOnly, scene, selectedShapes } = editor;
  const data = event.clipboardData;
  if (!data || (event.type === 'cut' && readOnly)) return false;
  if (text?.caret) {
    const chosen = text.selectedText(...view);
    if (!chosen) return false;
    data.setData('text/plain', chosen.replaceAll('\v', '\n'));
    if (event.type === 'cut') {
      editor.editText((text, on) => (text.deleteSelected(...on) ? 'edited' : null));
    }
    return true;
  }
  if (event.type === 'cut' || !clipboard.copy(editor)) return false;
  const words = selectedShapes.flatMap((shape) =>
    (scene.shapes[shape]?.paras ?? []).map((runs) => runs.map(({ t }) => t).join('')),
  );
  data.setData('text/plain', words.join('\n'));
  data.setData(OWN_TYPE, clipboard.marker);
  return true;
}

export function paste(editor: PresentationEditor, event: ClipboardEvent): boolean {
  const { text, clipboard } = editor;
  const data = event.clipboardData;
  if (!data) return false;
  if (!text?.caret && !clipboard.isEmpty && data.getData(OWN_TYPE) === clipboard.marker) {
    editor.pasteShape();
    return true;
  }
  const words = normalizePastedText(data.getData('text/plain'));
  if (words) {
    pasteWords(editor, words);
    return true;
  }
  const picture = [...data.files].find(({ type }) => type.startsWith('image/'));
  if (picture) void editor.addImageFile(picture);
  return picture !== undefined;
}

/** At the caret, or in a text box of their own. */
function pasteWords(editor: PresentationEditor, words: string): void {
  if (!editor.text?.caret && editor.addTextBox() < 0) return;
  editor.editText((text, on) => text.replaceSelected(...on, words));
}
