import type { Pen } from '../text/pen.ts';

/** Writes so that somebody can decide later: what is new is marked, and what is deleted stays until then. */
export function trackingPen(): Pen {
  /** The revisions that the next letters belong to. */
  let inserting = '';
  let deleting = '';
  return {
    insert(core, slide, run, at, letters) {
      inserting = core.trackInsert(slide, run, at, letters, inserting);
      deleting = '';
      return inserting !== '';
    },
    split: (core, ...where) => core.trackSplit(...where, inserting),
    remove(core, slide, run, at, count) {
      const before = lengthOf(core.runText(slide, run));
      deleting = core.trackDelete(slide, run, at, at + count, deleting);
      // Who only takes back what they have just typed goes on with that.
      if (deleting !== '') inserting = '';
      return count - before + lengthOf(core.runText(slide, run));
    },
    merge(core, slide, run) {
      // Where no letter is marked, nobody could see it.
      if (deleting === '') return core.mergeParagraph(slide, run);
      deleting = core.trackMerge(slide, run, deleting);
      return true;
    },
    lift() {
      inserting = deleting = '';
    },
  };
}

const lengthOf = (text: string) => Array.from(text).length;
