import type { EditorView } from '@tiptap/pm/view';
import type { DropPlace } from '../blocks/changeBlocks.ts';

/** The block at whose height the pointer is: each reaches half-way to its neighbours, the first and the last ones on for ever. */
export function dropTargetAt(view: EditorView, y: number): DropPlace | undefined {
  const places: number[] = [];
  view.state.doc.forEach((section, start) =>
    section.forEach((_, within) => places.push(start + 1 + within)),
  );
  const boxAt = (index: number): { top: number; bottom: number } => {
    const block = view.nodeDOM(places[index] ?? 0);
    return block instanceof Element ? block.getBoundingClientRect() : { top: y, bottom: y };
  };
  // Few are measured, however long the lesson is.
  let [first, last] = [0, places.length - 1];
  while (first < last) {
    const middle = (first + last) >> 1;
    if (y < (boxAt(middle).bottom + boxAt(middle + 1).top) / 2) last = middle;
    else first = middle + 1;
  }
  const start = places[first];
  if (start === undefined) return undefined;
  const { top, bottom } = boxAt(first);
  return { start, after: y > (top + bottom) / 2 };
}
