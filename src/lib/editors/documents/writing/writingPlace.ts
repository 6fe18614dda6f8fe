import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { changesOf } from '@dovrane/engines/together/changesOf.ts';

/** Where and how somebody writes, to go on in a newer version of the document. */
export interface WritingPlace {
  state: CaretState;
  isTracking: boolean;
  /** The page in sight is another one than that of the caret. */
  isElsewhere: boolean;
  texts: readonly string[];
}

export function placeOf(caret: CaretController): WritingPlace {
  const { state, engine, crdt } = caret;
  return {
    state,
    isTracking: engine.editorTrackOn(),
    isElsewhere: caret.caretBox()?.page !== state.page,
    texts: textsOf(crdt),
  };
}

export function returnTo(caret: CaretController, place: WritingPlace): void {
  const { block, lo, hi, cell, end, page } = place.state;
  caret.engine.editorSetTrack(place.isTracking);
  const texts = textsOf(caret.crdt);
  const now = blockIn(texts, place.texts, block);
  const isThere = caret.crdt.blockKind(now) === (cell ? 'table' : 'paragraph');
  if (block >= 0 && isThere) caret.select(now, lo, hi, cell);
  if (isThere && end.block !== block) {
    caret.extendTo({ ...end, block: blockIn(texts, place.texts, end.block) });
  }
  if (place.isElsewhere) caret.showPage(page);
}

/** Where a block of the older texts stands in the newer ones. */
function blockIn(newer: readonly string[], older: readonly string[], block: number): number {
  const before = changesOf(older, newer).filter(({ from, gone }) => from + gone.length <= block);
  const moved = before.reduce((at, { gone, put }) => at + put.length - gone.length, block);
  return Math.min(moved, newer.length - 1);
}

const textsOf = (document: CrdtEditor) =>
  Array.from({ length: document.blockCount() }, (_, block) => document.paragraphText(block));
