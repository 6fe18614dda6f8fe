import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { lineByLine, wordsOf } from '@dovrane/engines/pages/mergeTexts.ts';
import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import { changesOf, type Change } from '@dovrane/engines/together/changesOf.ts';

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
  /** Others may have written in the same paragraph: the caret stays behind the same letter. */
  const byteIn = (older: number, newer: number, byte: number) =>
    cell ? byte : stillBehind(place.texts[older] ?? '', texts[newer] ?? '', byte);
  if (block >= 0 && isThere) {
    caret.select(now, byteIn(block, now, lo), byteIn(block, now, hi), cell);
  }
  if (isThere && end.block !== block) {
    const last = blockIn(texts, place.texts, end.block);
    caret.extendTo({ block: last, byte: byteIn(end.block, last, end.byte) });
  }
  if (place.isElsewhere) caret.showPage(page);
}

/** Where a block of the older texts stands in the newer ones. */
function blockIn(newer: readonly string[], older: readonly string[], block: number): number {
  const moved = placeAfter(changesOf(older, newer).flatMap(lineByLine), block);
  return Math.min(moved, newer.length - 1);
}

function placeAfter(changes: readonly Change[], at: number): number {
  const before = changes.filter(({ from, gone }) => from + gone.length <= at);
  return before.reduce((place, { gone, put }) => place + put.length - gone.length, at);
}

function stillBehind(older: string, newer: string, byte: number): number {
  if (older === newer) return byte;
  const lettersIn = (words: readonly string[]) => Array.from(words.join(''));
  const words = wordsOf(older);
  const changes = changesOf(words, wordsOf(newer)).map(({ from, gone, put }) => ({
    from: lettersIn(words.slice(0, from)).length,
    gone: lettersIn(gone),
    put: lettersIn(put),
  }));
  const at = new CodePoints(older).fromBytes(byte);
  // What others put right behind one's own last letter stays behind the caret.
  const before = changes.filter(({ from, gone }) => gone.length > 0 || from < at);
  return new CodePoints(newer).toBytes(placeAfter(before, at));
}

const textsOf = (document: CrdtEditor) =>
  Array.from({ length: document.blockCount() }, (_, block) => document.paragraphText(block));
