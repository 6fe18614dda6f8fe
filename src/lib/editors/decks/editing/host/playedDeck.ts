import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import { forAudience } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { snapshotNow } from '@dovrane/engines/deck/edit/snapshotNow.ts';
import type { PlayerDeckSource } from '@dovrane/players/deck/playerDeckSource.ts';
import { fetchMedia } from '../canvas/fetchMedia.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

/** The open deck as it is now, to be played: an audience sees no tracked text. */
export function playedDeck(editor: PresentationEditor): PlayerDeckSource {
  const { core, input, options, tracked } = editor;
  input.settle();
  const shown = tracked.isEmpty ? core : forAudience(core);
  const deck = snapshotNow(shown);
  if (shown !== core) shown.free();
  return {
    deckJson: async () => JSON.stringify(deck),
    async assetBytes(name) {
      const bytes = mediaBytes(core, name);
      return bytes.length > 0 ? bytes : ((await fetchMedia(name, options.resolveMedia)) ?? null);
    },
  };
}
