import { moveSlide } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import type { PresentationEditor } from '../../presentationEditor.ts';

/** Puts a slide where another one stands. */
export function moveOnto(editor: PresentationEditor, key: string, onto: string): boolean {
  const { keys } = editor.slides;
  const [from, to] = [keys.indexOf(key), keys.indexOf(onto)];
  if (from < 0 || to < 0 || from === to) return false;
  const behind = from < to ? onto : (keys[to - 1] ?? '');
  return editor.edit((core) => moveSlide(core, key, behind));
}

/** One place up or down. */
export function moveBy(editor: PresentationEditor, key: string, step: 1 | -1): boolean {
  const { keys } = editor.slides;
  return moveOnto(editor, key, keys[keys.indexOf(key) + step] ?? '');
}
