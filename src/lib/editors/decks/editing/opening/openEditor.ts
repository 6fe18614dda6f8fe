import {
  loadFallbackFont,
  loadLayoutEngine,
} from '@dovrane/engines/deck/draw/slideCanvasRenderer.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import type { EditorParts } from '../editedDeck.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { CanvasTextEditor } from '../text/canvasTextEditor.ts';
import { openDeckSource, type DeckSource } from './openDeckSource.ts';

const LONGEST_WAIT_MS = 800;

/** Loads what an editor needs, and shows the first slide. Rejects when the deck cannot be read. */
export async function openEditor(
  source: DeckSource,
  make: (parts: EditorParts) => PresentationEditor,
): Promise<PresentationEditor> {
  globalThis.__DV_FONT_BASE ??= '/slides';
  const [{ LayoutEngine }] = await Promise.all([loadLayoutEngine(), loadTogether()]);
  const layout = new LayoutEngine();
  const fonts = await loadFallbackFont(layout);
  const { pres: core, title = '' } = openDeckSource(source);
  const text = fonts > 0 ? new CanvasTextEditor(layout) : undefined;
  const editor = make({ core, title, text, layout: text && layout });
  // The deck is shown in other letters before it is kept from those who wait for it.
  await Promise.race([
    editor.loadFonts(),
    new Promise((done) => setTimeout(done, LONGEST_WAIT_MS)),
  ]);
  editor.render();
  return editor;
}
