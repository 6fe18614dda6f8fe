import type { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';

/** How letters come into a deck, and go. */
export interface Pen {
  /** False when the deck takes none there. */
  insert(core: CrdtPresentation, slide: number, run: number, at: number, letters: string): boolean;
  split(core: CrdtPresentation, slide: number, run: number, at: number): boolean;
  /** Answers how many of them stay; undefined when there was nothing to take away. */
  remove(
    core: CrdtPresentation,
    slide: number,
    run: number,
    at: number,
    count: number,
  ): number | undefined;
  /** Joins the paragraph of a run with the one before it. */
  merge(core: CrdtPresentation, slide: number, run: number): boolean;
  /** What is written next does not go on with what was written before. */
  lift(): void;
}

export const plainPen: Pen = {
  insert: (core, ...what) => core.insertText(...what),
  split: (core, ...where) => core.splitParagraph(...where),
  remove: (core, ...what) => (core.deleteText(...what) ? 0 : undefined),
  merge: (core, ...where) => core.mergeParagraph(...where),
  lift() {},
};
