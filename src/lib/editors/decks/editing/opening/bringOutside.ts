import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import { outsideNames } from '@dovrane/engines/deck/edit/shapes/outsideNames.ts';
import { fetchMedia } from '../canvas/fetchMedia.ts';
import type { EditedDeck } from '../editedDeck.ts';

/** Hands the deck all that it names and that lies beside it. Answers the names of what could not be had. */
export async function bringOutside(editor: EditedDeck): Promise<string[]> {
  const { core, options, input } = editor;
  input.settle();
  const missing: string[] = [];
  for (const name of outsideNames(core)) {
    if (mediaBytes(core, name).length > 0) continue;
    const bytes = await fetchMedia(name, options.resolveMedia);
    if (editor.isDestroyed) throw new Error('The editor was closed');
    if (bytes) core.outside.set(name, bytes);
    else missing.push(name);
  }
  return missing;
}
