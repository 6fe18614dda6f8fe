import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import type { MakingDialog } from './makingDialog.ts';

/** Something that people can begin in their library: an entry of its create menu. */
export interface Making {
  /** Stands in the texts of the area that hands it in. */
  labelKey: PlainTextKey;
  icon: IconSource;
  /** What kind of artefact it becomes. */
  kind: string;
  /** Of a document: the ending of its file. */
  format?: string;
  /** What people choose from before it is made. */
  asks?: () => Promise<{ default: MakingDialog }>;
  /** What it is called until somebody gives it a name, another text of the area. */
  titleKey: PlainTextKey;
}
