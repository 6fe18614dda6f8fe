import type { PresentationEditor } from '../presentationEditor.ts';
import { rangeOf, textInSight, type Stretch } from './stretches.ts';

/** Shows letters of a slide, from the first stretch to the last, and chooses them; false when they cannot be shown. */
export function chooseWords(
  editor: PresentationEditor,
  slide: number,
  stretches: readonly Stretch[],
): boolean {
  editor.goto(slide);
  const { text, selection } = editor;
  const paragraphs = textInSight(editor);
  const [first, last] = [stretches[0], stretches.at(-1)].map(
    (one) => one && rangeOf(paragraphs, one),
  );
  if (!text || !first || !last || first.paragraph.shape !== last.paragraph.shape) return false;
  const { shape } = first.paragraph;
  selection.choose([shape]);
  text.leave();
  text.caret = { shape, ...first.range.start };
  text.choose({ start: first.range.start, end: last.range.end });
  editor.input.showFocus();
  editor.render();
  editor.told();
  return true;
}
