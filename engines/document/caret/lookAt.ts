import type { Active } from '../commands/activeText.ts';
import type { EditorCommands } from '../commands/editorCommands.ts';
import type { ListRecord } from '../records.ts';
import type { CaretState } from './caretState.ts';

type Look = Omit<
  CaretState,
  'page' | 'pageCount' | 'note' | 'readOnly' | 'place' | 'refused' | 'cell' | 'field'
>;

/** What the selected text is like, for whoever shows buttons. */
export function lookAt(engine: EditorCommands, at: Active | undefined): Look {
  const [lo, hi] = at ? engine.editorSelectionRange() : [0, 0];
  const [bold, italic, underline, strike, raised] = at ? engine.editorSelectionAttrs() : [];
  const listJson = at ? engine.editorListInfo() : '';
  const list: ListRecord | undefined = listJson ? JSON.parse(listJson) : undefined;
  return {
    block: at?.block ?? -1,
    lo,
    hi,
    span: engine.editorSelectionSpan(),
    end: engine.editorSelectionEnd(),
    bold: bold === 1,
    italic: italic === 1,
    underline: underline === 1,
    strike: strike === 1,
    superscript: raised === 1,
    subscript: raised === 2,
    align: at ? engine.editorAlign() : '',
    style: at ? engine.editorParagraphStyle() : '',
    list: list ? (list.fmt === 5 ? 'bullet' : 'number') : '',
    fontFamily: at ? engine.editorSelectionFontFamily() : '',
    fontSize: at ? engine.editorSelectionFontSize() : 0,
    color: at ? engine.editorSelectionColor() : '',
    highlight: at ? engine.editorSelectionHighlight() : '',
    href: at ? engine.editorSelectionHref() : '',
    canUndo: engine.editorCanUndo(),
    canRedo: engine.editorCanRedo(),
  };
}
