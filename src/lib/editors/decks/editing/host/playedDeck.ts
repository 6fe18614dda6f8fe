import { chaptersNow } from '@dovrane/engines/deck/edit/learning/chapters.ts';
import { rulesNow } from '@dovrane/engines/deck/edit/learning/rules.ts';
import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import { designsIn } from '@dovrane/engines/deck/edit/now/designs.ts';
import { blocksNow, recordsOf } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import { currentDesign, usedFonts } from '@dovrane/engines/deck/edit/reading.ts';
import { forAudience } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import { deckSnapshotOf } from '@dovrane/engines/deck/snapshot/deckSnapshotOf.ts';
import type { PlayerDeckSource } from '@dovrane/players/deck/playerDeckSource.ts';
import { fetchMedia } from '../canvas/fetchMedia.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

/** The open deck as it is now, to be played: an audience sees no tracked text. */
export function playedDeck(editor: PresentationEditor): PlayerDeckSource {
  const { core, input, options, tracked } = editor;
  input.settle();
  const shown = tracked.isEmpty ? core : forAudience(core);
  const deck = deckSnapshotOf({
    slideSize: () => shown.size,
    slideCount: () => shown.now.slides().length,
    slideJson: (slide) => shown.sceneText(keyAt(shown, slide) ?? ''),
    slideUid: (slide) => keyAt(shown, slide) ?? '',
    slideNotes: (slide) => shown.now.notes(keyAt(shown, slide) ?? ''),
    usedFonts: () => JSON.stringify(usedFonts(shown)),
    currentDesignId: () => currentDesign(shown)?.id ?? '',
    designsJson: () => JSON.stringify(designsIn(shown.deck)),
    elearningObjectsJson: () => JSON.stringify(blocksNow(shown)),
    elearningVarsJson: () => JSON.stringify(recordsOf(shown, 'vars')),
    elearningEventsFullJson: () => JSON.stringify(rulesNow(shown)),
    chaptersJson: () => JSON.stringify(chaptersNow(shown)),
  });
  if (shown !== core) shown.free();
  return {
    deckJson: async () => JSON.stringify(deck),
    async assetBytes(name) {
      const bytes = mediaBytes(core, name);
      return bytes.length > 0 ? bytes : ((await fetchMedia(name, options.resolveMedia)) ?? null);
    },
  };
}
