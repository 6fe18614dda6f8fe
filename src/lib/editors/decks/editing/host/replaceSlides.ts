import { importSlides } from '@dovrane/engines/deck/edit/importSlides.ts';
import { designsIn } from '@dovrane/engines/deck/edit/now/designs.ts';
import { toPptx } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { chooseDesign } from '@dovrane/engines/deck/edit/slides/chooseDesign.ts';
import { deleteSlide } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import { openDeckSource, type DeckSource } from '../opening/openDeckSource.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

/**
 * Puts the slides of another deck in the place of all that are there, with its colours and fonts. For the others who have
 * the deck open it is one change among others, and it is one step to take back.
 */
export async function replaceSlides(
  editor: PresentationEditor,
  source: DeckSource,
  language: string,
): Promise<boolean> {
  const { pres: other } = await openDeckSource(source);
  const bytes = toPptx(other, language);
  const [design] = designsIn(other.deck);
  other.free();
  const before = [...editor.slides.keys];
  const isReplaced = editor.edit((core) => {
    if (importSlides(core, bytes, before.at(-1) ?? '') === '') return false;
    for (const key of before) deleteSlide(core, key);
    if (design) chooseDesign(core, { id: design.name, palette: '', look: design });
    return true;
  });
  if (isReplaced) editor.goto(0);
  return isReplaced;
}
