import type { TextEngine } from '@dovrane/engines/graphics/canvas/canvasEngine.ts';
import { writingOf } from '@dovrane/engines/graphics/typing/writing.ts';
import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import { findMatches } from '@dovrane/engines/text/findMatches.ts';

export interface FindState {
  query: string;
  replacement: string;
  caseSensitive: boolean;
  /** The first and the last byte of each place, one after the other. */
  matches: readonly number[];
  /** Which of them is chosen. */
  cursor: number;
}

export const NOTHING_SOUGHT: FindState = {
  query: '',
  replacement: '',
  caseSensitive: false,
  matches: [],
  cursor: 0,
};

/** The places after somebody has written on; what is chosen stays. */
export function countAgain(engine: TextEngine, state: FindState): FindState {
  const matches = placesOf(engine, state);
  const last = Math.max(0, matches.length / 2 - 1);
  return { ...state, matches, cursor: Math.min(state.cursor, last) };
}

function placesOf(engine: TextEngine, { query, caseSensitive }: FindState): number[] {
  const { text = '' } = writingOf(engine) ?? {};
  const points = new CodePoints(text);
  return findMatches(text, query, { matchCase: caseSensitive }).flatMap(({ from, to }) => [
    points.toBytes(from),
    points.toBytes(to),
  ]);
}

/** Searches anew, and chooses the first place from the caret on. */
export function findAgain(engine: TextEngine, state: FindState): FindState {
  const matches = placesOf(engine, state);
  const [caret = 0] = engine.editorSelectionRange();
  const next = matches.findIndex((byte, at) => at % 2 === 0 && byte >= caret);
  return chooseMatch(engine, { ...state, matches, cursor: Math.max(0, next) / 2 });
}

/** Behind the last place comes the first one. */
export function findNext(engine: TextEngine, state: FindState, step: 1 | -1): FindState {
  const count = state.matches.length / 2;
  return count === 0
    ? state
    : chooseMatch(engine, { ...state, cursor: (state.cursor + step + count) % count });
}

export function replaceMatch(engine: TextEngine, state: FindState): FindState {
  const chosen = engine.editorSelectionRange().join();
  const current = findAgain(engine, state);
  // Somebody has written since, or gone elsewhere: they see first what is to be replaced.
  if (current.matches.length === 0 || engine.editorSelectionRange().join() !== chosen)
    return current;
  engine.editorInsert(state.replacement);
  return findAgain(engine, current);
}

export function replaceAllMatches(engine: TextEngine, state: FindState): FindState {
  const { matches } = findAgain(engine, state);
  // From the end, so that the places before stay what they are.
  for (let at = matches.length - 2; at >= 0; at -= 2) {
    engine.editorSetSelection(matches[at] ?? 0, matches[at + 1] ?? 0);
    engine.editorInsert(state.replacement);
  }
  return findAgain(engine, state);
}

function chooseMatch(engine: TextEngine, state: FindState): FindState {
  const [start, end] = state.matches.slice(state.cursor * 2);
  if (start !== undefined && end !== undefined) engine.editorSetSelection(start, end);
  return state;
}
