import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { offsetOf } from '@dovrane/engines/together/table.ts';
import { editsOf, type TextEdit } from '@dovrane/engines/together/text.ts';

export interface CaretPlaces {
  placeOf: (caret: string) => number | undefined;
  stop: () => void;
}

/** So many carets are followed at once. */
const MOST = 100;

/** Finding a caret in the text takes a while: each is looked for once, and then moves along with the text. */
export function caretPlaces(document: SharedDocument): CaretPlaces {
  const places = new Map<string, number>();
  const stop = document.onChange(({ events }) => {
    for (const { diff } of events) {
      for (const edit of diff.type === 'text' ? editsOf(diff.diff) : []) {
        for (const [caret, at] of places)
          if (at !== undefined) places.set(caret, movedBy(edit, at));
      }
    }
  });
  return {
    stop,
    placeOf(caret) {
      const known = places.get(caret);
      if (known !== undefined) return known;
      if (places.size > MOST) places.clear();
      const found = offsetOf(document, caret);
      if (found !== undefined) places.set(caret, found);
      return found;
    },
  };
}

/** A caret stays behind the letter before it. */
function movedBy({ at, remove, insert }: TextEdit, place: number): number {
  return place <= at ? place : Math.max(at, place - remove) + insert.length;
}
