import { addTextBox } from '@dovrane/engines/deck/edit/shapes/addObjects.ts';
import { setAlignment, setSpacing } from '@dovrane/engines/deck/edit/text/setParagraph.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import type { ParagraphAlignment } from '@dovrane/engines/deck/scene.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { EditedSlide } from '../slideView.ts';

/** A text box that is still to come, such as a heading out of a list of texts. */
export interface StyledText {
  /** Shares of the slide. */
  wFrac: number;
  hFrac: number;
  text: string;
  /** In points. */
  size: number;
  font?: string;
  bold?: boolean;
  italic?: boolean;
  /** "#" and six digits. */
  color?: string;
  align?: ParagraphAlignment;
  /** As scenes have it in `lsp`. */
  line?: number;
}

/** In the middle of the slide; answers the place of its shape, and chooses it. */
export function insertStyledText(editor: PresentationEditor, styled: StyledText): number {
  const { text, slides } = editor;
  if (!text) return -1;
  const [width, height] = slides.size;
  const w = Math.max(1, Math.round(styled.wFrac * width));
  const h = Math.max(1, Math.round(styled.hFrac * height));
  const [x, y] = [Math.round((width - w) / 2), Math.round((height - h) / 2)];
  const shape = editor.edit((core, slide) => {
    const added = addTextBox(core, keyAt(core, slide), { x, y, w, h });
    if (added >= 0) write(editor, added, styled);
    return added;
  });
  if (shape >= 0) editor.selectShapes([shape]);
  return shape;
}

function write(editor: PresentationEditor, shape: number, styled: StyledText): void {
  const { text, core, current: slide } = editor;
  if (!text || styled.text === '') return;
  /** As the deck is after each change. */
  const now = (): EditedSlide => {
    editor.slides.renew(slide);
    return [core, slide, ...editor.view];
  };
  text.leave();
  text.caret = { shape, para: 0, byte: 0 };
  text.insertAtCaret(...now(), styled.text);
  const [, , ...view] = now();
  text.selectAll(...view);
  text.applyFontSize(core, slide, ...view, styled.size);
  if (styled.font) text.applyFontFamily(core, slide, ...view, styled.font);
  if (styled.bold) text.applyFormat(core, slide, ...view, 'bold');
  if (styled.italic) text.applyFormat(core, slide, ...view, 'italic');
  if (styled.color) text.applyColor(core, slide, ...view, styled.color.replace('#', ''));
  for (const { run } of text.selectionParagraphs(...view)) {
    if (styled.align !== undefined) setAlignment(core, slide, run, styled.align);
    if (styled.line !== undefined) setSpacing(core, slide, run, styled.line);
  }
  text.leave();
}
