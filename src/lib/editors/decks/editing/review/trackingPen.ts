import {
  trackDelete,
  trackInsert,
  trackMerge,
  trackSplit,
} from '@dovrane/engines/deck/edit/review/revisions.ts';
import { mergeParagraph, runText } from '@dovrane/engines/deck/edit/text/editText.ts';
import type { Pen } from '../text/pen.ts';

/** Writes so that somebody can decide later: what is new is marked, and what is deleted stays until then. */
export function trackingPen(): Pen {
  /** The revisions that the next letters belong to. */
  let inserting = '';
  let deleting = '';
  return {
    insert(core, slide, run, at, letters) {
      inserting = trackInsert(core, [slide, run, at], letters, core.author, inserting);
      deleting = '';
      return inserting !== '';
    },
    split: (core, ...where) => trackSplit(core, where, inserting),
    remove(core, slide, run, at, count) {
      const before = lengthOf(runText(core, slide, run));
      deleting = trackDelete(core, [slide, run, at, at + count], core.author, deleting);
      // Who only takes back what they have just typed goes on with that.
      if (deleting !== '') inserting = '';
      return count - before + lengthOf(runText(core, slide, run));
    },
    merge(core, slide, run) {
      // Where no letter is marked, nobody could see it.
      if (deleting === '') return mergeParagraph(core, slide, run);
      deleting = trackMerge(core, [slide, run], core.author, deleting);
      return true;
    },
    lift() {
      inserting = deleting = '';
    },
  };
}

const lengthOf = (text: string) => Array.from(text).length;
