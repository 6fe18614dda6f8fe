import { fetchMedia } from '../canvas/fetchMedia.ts';
import type { EditedDeck } from '../editedDeck.ts';

/** Hands the deck all that it names and that lies beside it. Answers the names of what could not be had. */
export async function bringOutside(editor: EditedDeck): Promise<string[]> {
  const { core, options, input } = editor;
  input.settle();
  const missing: string[] = [];
  for (const name of core.outsideNames()) {
    if (core.mediaBytes(name).length > 0) continue;
    const bytes = await fetchMedia(name, options.resolveMedia);
    if (editor.isDestroyed) throw new Error('The editor was closed');
    if (bytes) core.addOutside(name, bytes);
    else missing.push(name);
  }
  return missing;
}
