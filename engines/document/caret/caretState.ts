import type { EditRefused } from '../commands/chosenText.ts';
import type { TextEnd } from '../commands/selection.ts';
import type { Alignment, SpanRecord } from '../records.ts';

/** Why the last key changed nothing, or not all. */
export type Refused = EditRefused;

/** What whoever draws the editor has to know of the caret; published after every change. Offsets are UTF-8 bytes. */
export interface CaretState {
  /** From 0. */
  page: number;
  pageCount: number;
  /** -1 when there is no caret. */
  block: number;
  /** Where the selection began, and where the caret is: not in their order, and to the end of this text at most. */
  lo: number;
  hi: number;
  /** All that is chosen, also in other paragraphs; null for a mere caret. */
  span: SpanRecord | null;
  /** Where the caret is when the selection goes over paragraphs. */
  end: TextEnd;
  bold: boolean;
  italic: boolean;
  underline: boolean;
  strike: boolean;
  superscript: boolean;
  subscript: boolean;
  align: Alignment | '';
  /** The id of the paragraph's style. */
  style: string;
  list: 'bullet' | 'number' | '';
  fontFamily: string;
  /** In points; 0 when the selection has several. */
  fontSize: number;
  /** Six hexadecimal digits. */
  color: string;
  highlight: string;
  href: string;
  canUndo: boolean;
  canRedo: boolean;
  /** The footnote that is open. */
  note: OpenNote | null;
  readOnly: boolean;
  /** "margin" while a header or a footer is edited. */
  place: 'body' | 'margin';
  refused: Refused | null;
  /** The cell with the caret, and how many its table has. */
  cell: { row: number; col: number; rows: number; cols: number } | null;
  field: CaretField | null;
}

export interface OpenNote {
  id: string;
  /** 0 when a sign of its own stands for it. */
  number: number;
  text: string;
}

export interface CaretField {
  key: string;
  name: string;
  kind: string;
  placeholder: string;
  readOnly: boolean;
}
