import type { PresentationEditor } from '../presentationEditor.ts';
import { paste } from './clipboard.ts';
import { pressUndo } from './keys.ts';

/**
 * What is meant for the slide although the focus is beside it, as after a press in the list of slides: taking back, and
 * pasting. Fields have both for themselves.
 */
export function hearBeside(
  editor: PresentationEditor | undefined,
  event: KeyboardEvent | ClipboardEvent,
  host: HTMLElement | undefined,
): void {
  const { target } = event;
  if (!editor || editor.readOnly || editor.input.hasFocus || event.defaultPrevented) return;
  if (!(target instanceof HTMLElement)) return;
  const isHere = target === document.body || host?.contains(target);
  const isField = target.isContentEditable || target.matches('input, textarea');
  if (!isHere || isField) return;
  const isDone = event instanceof ClipboardEvent ? paste(editor, event) : pressUndo(editor, event);
  if (isDone) event.preventDefault();
}
