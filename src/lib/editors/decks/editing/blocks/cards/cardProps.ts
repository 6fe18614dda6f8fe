import type { EditorTranslator } from '../../texts/editorTexts.ts';
import type { CardKind } from '../cardKinds.ts';
import type { EditRecords } from '../editRecords.ts';

/** What the fields of a card are given. They write in `edit` itself. */
export interface CardProps<Kind extends CardKind> {
  edit: EditRecords[Kind];
  /** Nobody has written in it yet: the first field takes the focus. */
  isNew: boolean;
  t: EditorTranslator;
}
