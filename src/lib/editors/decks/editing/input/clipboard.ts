import { normalizePastedText } from '@dovrane/engines/text/normalizePastedText.ts';
import * as v from 'valibot';
import { fromBase64, toBase64 } from '#lib/core/base64.ts';
import { carry, pasteCarried } from '../acts/otherDecks.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

/** Under this type the clipboard of the system has what was copied, as other decks can take it. */
const OWN_TYPE = 'application/x-dovrane-slide';

export function copyOrCut(editor: PresentationEditor, event: ClipboardEvent): boolean {
  const { text, view, clipboard, readOnly, selectedShapes } = editor;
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
  if (event.type === 'cut' || !clipboard.copyShapes(editor)) return false;
  write(editor, data, wordsOf(editor, editor.current, selectedShapes));
  return true;
}

/** Copies a whole slide, which need not be in sight. */
export function copySlide(editor: PresentationEditor, event: ClipboardEvent, key: string): boolean {
  const data = event.clipboardData;
  const slide = editor.slideIndexOfUid(key);
  if (!data || slide < 0) return false;
  editor.clipboard.copySlide(key);
  write(editor, data, wordsOf(editor, slide));
  return true;
}

function wordsOf(
  { slides }: PresentationEditor,
  slide: number,
  chosen?: readonly number[],
): string {
  const { shapes } = slides.of(slide);
  return (chosen ?? [...shapes.keys()])
    .flatMap((shape) => (shapes[shape]?.paras ?? []).map((runs) => runs.map(({ t }) => t).join('')))
    .join('\n');
}

const copied = v.object({
  marker: v.string(),
  carried: v.optional(v.object({ home: v.string(), isSlide: v.boolean(), deck: v.string() })),
});

function write(editor: PresentationEditor, data: DataTransfer, words: string): void {
  const { marker } = editor.clipboard;
  const carried = carry(editor);
  data.setData('text/plain', words);
  const text = carried && { ...carried, deck: toBase64(carried.deck) };
  data.setData(
    OWN_TYPE,
    JSON.stringify({ marker, carried: text } satisfies v.InferInput<typeof copied>),
  );
}

export function paste(editor: PresentationEditor, event: ClipboardEvent): boolean {
  const { text, input } = editor;
  const data = event.clipboardData;
  if (!data) return false;
  const isWriting = text?.caret && input.hasFocus;
  if (!isWriting && pasteCopied(editor, data.getData(OWN_TYPE))) return true;
  const words = normalizePastedText(data.getData('text/plain'));
  if (words) {
    pasteWords(editor, words);
    return true;
  }
  const picture = [...data.files].find(({ type }) => type.startsWith('image/'));
  if (picture) void editor.addImageFile(picture);
  return picture !== undefined;
}

/** Whether it was something of ours. From another deck it comes once its pictures have their place. */
function pasteCopied(editor: PresentationEditor, text: string): boolean {
  const { clipboard } = editor;
  const read = text ? v.safeParse(v.pipe(v.string(), v.parseJson(), copied), text) : undefined;
  if (!read?.success) return false;
  const { marker, carried } = read.output;
  const pasteHere = () => clipboard.marker === marker && clipboard.paste(editor);
  if (pasteHere()) return true;
  if (!carried) return false;
  // Whoever pastes twice at once gets the second one beside the first.
  clipboard.whenFree(async () => {
    if (editor.isDestroyed || pasteHere()) return;
    await pasteCarried(editor, { ...carried, marker, deck: fromBase64(carried.deck) });
  });
  return true;
}

/** At the caret, or in a text box of their own. */
function pasteWords(editor: PresentationEditor, words: string): void {
  if (!editor.text?.caret && editor.addTextBox() < 0) return;
  editor.editText((text, on) => text.replaceSelected(...on, words));
}
