import {
  loadFallbackFont,
  loadLayoutEngine,
} from '@dovrane/engines/deck/draw/slideCanvasRenderer.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { whenOnline } from '#lib/bridge/live/online.ts';
import type { EditorParts } from '../editedDeck.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { CanvasTextEditor } from '../text/canvasTextEditor.ts';
import { openDeckSource, type DeckSource } from './openDeckSource.ts';

const LONGEST_WAIT_MS = 800;
/** After each failure letters are asked for later, up to the last of these. */
const AGAIN_MS = [1000, 2000, 5000, 15_000];

/** Loads what an editor needs, and shows the first slide. Rejects when the deck cannot be read. */
export async function openEditor(
  source: DeckSource,
  make: (parts: EditorParts) => PresentationEditor,
): Promise<PresentationEditor> {
  globalThis.__DV_FONT_BASE ??= '/slides';
  const [{ LayoutEngine }] = await Promise.all([loadLayoutEngine(), loadTogether()]);
  const layout = new LayoutEngine();
  const fonts = await loadFallbackFont(layout);
  const { pres: core, title = '' } = await openDeckSource(source);
  const text = fonts > 0 ? new CanvasTextEditor(layout) : undefined;
  const editor = make({ core, title, text, layout: text && layout });
  if (!text) void bringLetters(editor, layout);
  // The deck is shown in other letters before it is kept from those who wait for it.
  await Promise.race([
    editor.loadFonts(),
    new Promise((done) => setTimeout(done, LONGEST_WAIT_MS)),
  ]);
  editor.render();
  return editor;
}

/** The slides are shown without them meanwhile. */
async function bringLetters(editor: PresentationEditor, layout: LayoutEngine): Promise<void> {
  for (let failures = 0; !editor.isDestroyed; failures += 1) {
    const wait = AGAIN_MS[Math.min(failures, AGAIN_MS.length - 1)];
    await new Promise((resolve) => setTimeout(resolve, wait));
    await new Promise<void>((resolve) => void whenOnline(resolve));
    if (editor.isDestroyed || (await loadFallbackFont(layout)) === 0) continue;
    if (!editor.isDestroyed) return editor.takeLetters(new CanvasTextEditor(layout), layout);
  }
  layout.free();
}
