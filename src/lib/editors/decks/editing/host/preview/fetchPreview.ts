import { blockTexts } from '@dovrane/players/words/blocks/editorI18n.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import type { PresentationEditor } from '../../presentationEditor.ts';

/** The deck as it is at this moment, with what plays it over the slide. */
export async function fetchPreview(editor: PresentationEditor) {
  const [{ default: InteractivePreview }, { previewedDeck }] = await Promise.all([
    import('./InteractivePreview.svelte'),
    import('./previewedDeck.ts'),
    bringTexts(blockTexts),
  ]);
  return { InteractivePreview, previewed: await previewedDeck(editor) };
}
