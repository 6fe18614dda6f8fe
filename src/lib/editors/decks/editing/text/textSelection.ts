import type { ListKind, ParagraphAlignment } from '@dovrane/engines/deck/scene.ts';
import type { EditedDeck } from '../editedDeck.ts';

/** The text that is chosen. Where its paragraphs differ, the first one speaks for all. */
export interface TextSelection {
  shape: number;
  text: string;
  align: ParagraphAlignment | -1;
  list: ListKind;
  spacing: number;
  margin: number;
}

export function textSelection({ text, scene, view }: EditedDeck): TextSelection | null {
  const chosen = text?.selectedText(...view) ?? '';
  const [first] = text?.selectionParagraphs(...view) ?? [];
  const shape = scene.shapes[first?.shape ?? -1];
  if (chosen === '' || !first || !shape) return null;
  return {
    shape: first.shape,
    text: chosen,
    align: shape.pa?.[first.para] ?? -1,
    list: shape.lk?.[first.para] ?? 0,
    spacing: shape.lsp?.[first.para] ?? 0,
    margin: shape.ml?.[first.para] ?? 0,
  };
}
