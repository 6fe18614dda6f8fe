import type { DesignRecord } from '@dovrane/engines/deck/crdtPresentation.ts';
import { openDeckSource, type DeckSource } from '../opening/openDeckSource.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

/**
 * Puts the slides of another deck in the place of all that are there, with its colours and fonts. For the others who have
 * the deck open it is one change among others, and it is one step to take back.
 */
export function replaceSlides(
  editor: PresentationEditor,
  source: DeckSource,
  language: string,
): boolean {
  const { pres: other } = openDeckSource(source);
  const bytes = other.toPptx(language);
  const [design]: DesignRecord[] = JSON.parse(other.designsJson());
  other.free();
  const before = [...editor.slides.keys];
  const isReplaced = editor.edit((core) => {
    if (core.importSlidesFrom(bytes, before.at(-1) ?? '') === '') return false;
    for (const key of before) core.deleteSlideByKey(key);
    if (design) core.setDesign(design.name, '', design);
    return true;
  });
  if (isReplaced) editor.goto(0);
  return isReplaced;
}
