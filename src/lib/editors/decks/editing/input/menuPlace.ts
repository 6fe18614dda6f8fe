import type { PresentationEditor } from '../presentationEditor.ts';
import { pointOn, type PagePoint } from './pointing.ts';

/**
 * Where the menu for what is chosen opens. The shape under the pointer is chosen first; a key opens it at the selection.
 * Nothing where there is nothing to do.
 */
export function menuPlace(editor: PresentationEditor, event: MouseEvent): PagePoint | undefined {
  const { canvas, selection, text, input, readOnly } = editor;
  // A finger that rests on a shape is about to move it.
  const isTouch = event instanceof PointerEvent && event.pointerType === 'touch';
  if (readOnly || isTouch) return undefined;
  input.settle();
  const isByKey = event.button !== 2 && !event.ctrlKey;
  if (isByKey) {
    const place = editor.selectionPlace(text?.caret ? 'text' : 'shapes');
    const { x, y } = canvas.getBoundingClientRect();
    return place && { x: x + place.x, y: y + place.y + place.h };
  }
  const shape = selection.shapeAt(...pointOn(canvas, event));
  if (shape === undefined) return undefined;
  if (shape !== text?.caret?.shape) {
    text?.leave();
    selection.press(shape, { shift: false, alt: false });
    editor.render();
    editor.told();
  }
  return { x: event.clientX, y: event.clientY };
}
