import { openDeckFile } from '@dovrane/engines/deck/read/deckFile.ts';
import { slideWords } from '@dovrane/engines/deck/read/slideWords.ts';
import type { Block } from './block.ts';

/** What the slides of a presentation say, each a page, line by line. */
export function slideBlocks(bytes: Uint8Array): Block[] {
  const deck = openDeckFile(bytes);
  return deck.slides.flatMap(({ part }, at) =>
    slideWords(deck, part).map((text) => ({ text, page: at + 1, isSlide: true })),
  );
}
