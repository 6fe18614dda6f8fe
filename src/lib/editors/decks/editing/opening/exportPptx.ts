import { forAudience, toPptx } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { bringOutside } from './bringOutside.ts';
import { commentsIn, writeSlideReview, type DeckComment } from '../review/slideReview.ts';

export interface ExportedDeck {
  bytes: Uint8Array;
  /** Pictures and films that could not be had, and are missing in the file. */
  missing: string[];
}

/** The deck with all that it names, wherever that lies. Files know no tracked text: in them it is accepted. */
export async function exportPptx(
  editor: EditedDeck,
  language: string,
  comments?: readonly DeckComment[],
): Promise<ExportedDeck> {
  const { core } = editor;
  const missing = await bringOutside(editor);
  const isNews = comments && comments.length + commentsIn(core).length > 0;
  if (editor.tracked.isEmpty && !isNews) return { bytes: toPptx(core, language), missing };
  const copy = forAudience(core);
  try {
    if (isNews) writeSlideReview(copy, comments);
    return { bytes: toPptx(copy, language), missing };
  } finally {
    copy.free();
  }
}
