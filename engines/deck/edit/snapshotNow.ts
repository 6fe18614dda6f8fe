import { deckSnapshotOf } from '../snapshot/deckSnapshotOf.ts';
import type { DeckSnapshot } from '../snapshot/deckSnapshot.ts';
import { chaptersNow } from './learning/chapters.ts';
import { rulesNow } from './learning/rules.ts';
import { designsIn } from './now/designs.ts';
import { blocksNow, recordsOf } from './now/learningNow.ts';
import type { OpenDeck } from './openDeck.ts';
import { currentDesign, usedFonts } from './reading.ts';
import { keyAt } from './writer.ts';

/** A deck as it is now, for players. */
export const snapshotNow = (deck: OpenDeck): DeckSnapshot =>
  deckSnapshotOf({
    slideSize: () => deck.size,
    slideCount: () => deck.now.slides().length,
    slideJson: (slide) => deck.sceneText(keyAt(deck, slide) ?? ''),
    slideUid: (slide) => keyAt(deck, slide) ?? '',
    slideNotes: (slide) => deck.now.notes(keyAt(deck, slide) ?? ''),
    usedFonts: () => JSON.stringify(usedFonts(deck)),
    currentDesignId: () => currentDesign(deck)?.id ?? '',
    designsJson: () => JSON.stringify(designsIn(deck.deck)),
    elearningObjectsJson: () => JSON.stringify(blocksNow(deck)),
    elearningVarsJson: () => JSON.stringify(recordsOf(deck, 'vars')),
    elearningEventsFullJson: () => JSON.stringify(rulesNow(deck)),
    chaptersJson: () => JSON.stringify(chaptersNow(deck)),
  });
