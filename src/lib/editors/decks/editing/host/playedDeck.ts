import { deckSnapshotOf } from '@dovrane/engines/deck/snapshot/deckSnapshotOf.ts';
import type { PlayerDeckSource } from '@dovrane/players/deck/playerDeckSource.ts';
import { fetchMedia } from '../canvas/fetchMedia.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

/** The open deck as it is now, to be played: an audience sees no tracked text. */
export function playedDeck(editor: PresentationEditor): PlayerDeckSource {
  const { core, input, options, tracked } = editor;
  input.settle();
  const none = () => '[]';
  const shown = tracked.isEmpty ? core : core.forAudience();
  const deck = deckSnapshotOf({
    slideSize: () => shown.slideSize(),
    slideCount: () => shown.slideCount(),
    slideJson: (slide) => shown.slideJson(slide),
    slideUid: (slide) => shown.slideUid(slide),
    slideNotes: (slide) => shown.slideNotes(slide),
    usedFonts: () => shown.usedFonts(),
    currentDesignId: () => shown.currentDesignId(),
    designsJson: () => shown.designsJson(),
    elearningObjectsJson: none,
    elearningVarsJson: none,
    elearningEventsFullJson: none,
    chaptersJson: none,
  });
  if (shown !== core) shown.free();
  return {
    deckJson: async () => JSON.stringify(deck),
    async assetBytes(name) {
      const bytes = core.mediaBytes(name);
      return bytes.length > 0 ? bytes : ((await fetchMedia(name, options.resolveMedia)) ?? null);
    },
  };
}
