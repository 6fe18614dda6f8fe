import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import {
  deleteText,
  insertText,
  mergeParagraph,
  splitParagraph,
} from '@dovrane/engines/deck/edit/text/editText.ts';

/** How letters come into a deck, and go. */
export interface Pen {
  /** False when the deck takes none there. */
  insert(core: OpenDeck, slide: number, run: number, at: number, letters: string): boolean;
  split(core: OpenDeck, slide: number, run: number, at: number): boolean;
  /** Answers how many of them stay; undefined when there was nothing to take away. */
  remove(core: OpenDeck, slide: number, run: number, at: number, count: number): number | undefined;
  /** Joins the paragraph of a run with the one before it. */
  merge(core: OpenDeck, slide: number, run: number): boolean;
  /** What is written next does not go on with what was written before. */
  lift(): void;
}

export const plainPen: Pen = {
  insert: (core, ...what) => insertText(core, ...what) !== undefined,
  split: (core, ...where) => splitParagraph(core, ...where) !== undefined,
  remove: (core, ...what) => (deleteText(core, ...what) ? 0 : undefined),
  merge: mergeParagraph,
  lift() {},
};
