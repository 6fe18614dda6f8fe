/*
 * Converts the caret's canvas pixels to CSS pixels, counted from the inside of the border of the
 * field's offset parent.
 */
import { pixelRatioOf } from '../canvas/fitCanvas.ts';
import type { EditedDeck } from '../editedDeck.ts';

/** Where the caret stands, within the element that positions `field`; nothing without a caret. */
export function caretOnPage(editor: EditedDeck, field: HTMLElement) {
  const { text, view, canvas } = editor;
  const caret = text?.caretOnCanvas(...view);
  const parent = field.offsetParent;
  if (!caret || !parent) return undefined;
  const ratio = pixelRatioOf(canvas);
  const [on, around] = [canvas.getBoundingClientRect(), parent.getBoundingClientRect()];
  // Both rectangles are relative to the viewport; the parent's border is taken off and its scroll
  // added, because absolute offsets count from there.
  return {
    left: on.left + caret.x / ratio - around.left - parent.clientLeft + parent.scrollLeft,
    top: on.top + caret.y / ratio - around.top - parent.clientTop + parent.scrollTop,
    height: caret.h / ratio,
  };
}
