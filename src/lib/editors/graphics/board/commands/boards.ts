import {
  boardOf,
  moveBoard as moved,
  placeForBoard,
  resizeBoard as resized,
  type BoardOutcome,
} from '@dovrane/engines/graphics/boards/boardRules.ts';
import {
  pageOnBoard,
  placePageBoard,
  type PagePicture,
} from '@dovrane/engines/graphics/boards/placePageBoard.ts';
import type { BoardPreset } from '@dovrane/engines/graphics/boards/presets.ts';
import type { Artboard } from '@dovrane/engines/graphics/scene/scene.ts';
import type { Box, DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { translateShape } from '@dovrane/engines/graphics/shapes/place.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { newId } from './newIds.ts';

const sceneOf = ({ shapes, boards }: BoardState) => ({ shapes, artboards: boards });

export function selectBoard(board: BoardState, id: string): void {
  board.choose([]);
  board.selectedBoard = board.activeBoard = id;
}

export function addBoard(board: BoardState, preset: BoardPreset): Artboard {
  const { id, width: w, height: h } = preset;
  const added = { id: newId(), name: '', ...placeForBoard(board.boards), w, h, preset: id };
  board.commit({ boards: [...board.boards, added] });
  selectBoard(board, added.id);
  return added;
}

/** On the board that shows it already, or else on a new one. Nothing for a picture without a size. */
export function placePage(board: BoardState, page: PagePicture): Artboard | undefined {
  const isShown = (one: Artboard) =>
    pageOnBoard(board.shapes, one)?.artifactId === page.source.artifactId;
  const outcome = placePageBoard(sceneOf(board), page, board.boards.find(isShown)?.id);
  if (!outcome.ok) return undefined;
  const { shapes, artboards } = outcome.doc;
  board.commit({ shapes, boards: artboards });
  selectBoard(board, outcome.boardId);
  return artboards.find(({ id }) => id === outcome.boardId);
}

/** How a drag goes: it moves on, ends, or is given up. */
export type DragPhase = 'move' | 'end' | 'cancel';

/** By as much as the pointer has gone since it was pressed. */
export function moveBoard(
  board: BoardState,
  id: string,
  dx: number,
  dy: number,
  phase: DragPhase,
): void {
  board.giveUp();
  if (phase === 'cancel') return;
  const { shapes, artboards } = moved(sceneOf(board), id, Math.round(dx), Math.round(dy));
  if (phase === 'move') board.live({ shapes, boards: artboards });
  else board.commit({ shapes, boards: artboards });
}

export function resizeBoard(
  board: BoardState,
  id: string,
  box: Box,
  preset?: string,
): BoardOutcome<ReturnType<typeof sceneOf>> {
  const outcome = resized(sceneOf(board), id, box, preset);
  if (outcome.ok) board.commit({ boards: outcome.scene.artboards });
  return outcome;
}

const change = (board: BoardState, id: string, to: Partial<Artboard>) =>
  board.commit({ boards: board.boards.map((one) => (one.id === id ? { ...one, ...to } : one)) });

export const renameBoard = (board: BoardState, id: string, name: string) =>
  change(board, id, { name: name.trim() });

/** A place earlier or later in the list. */
export function reorderBoard(board: BoardState, id: string, to: number): void {
  const one = board.boards.find((board) => board.id === id);
  if (!one || to < 0 || to >= board.boards.length) return;
  const others = board.boards.filter((board) => board !== one);
  board.commit({ boards: others.toSpliced(to, 0, one) });
}

export const shapesOn = (board: BoardState, id: string): readonly DvgShape[] =>
  board.shapes.filter((shape) => boardOf(board.boards, shape)?.id === id);

/** With everything that stands on it. */
export function duplicateBoard(board: BoardState, id: string): void {
  const one = board.boards.find((board) => board.id === id);
  if (!one) return;
  const copy = { ...one, id: newId(), ...placeForBoard(board.boards) };
  const copies = shapesOn(board, id).map((shape) => ({
    ...translateShape(shape, copy.x - one.x, copy.y - one.y),
    id: newId(),
  }));
  board.commit({ boards: [...board.boards, copy], shapes: [...board.shapes, ...copies] });
  selectBoard(board, copy.id);
}

export function deleteBoard(board: BoardState, id: string, withShapes: boolean): void {
  const gone = new Set(withShapes ? shapesOn(board, id) : []);
  board.commit({
    boards: board.boards.filter((one) => one.id !== id),
    shapes: gone.size > 0 ? board.shapes.filter((shape) => !gone.has(shape)) : board.shapes,
  });
  board.selectedBoard = null;
  if (board.activeBoard === id) board.activeBoard = board.boards[0]?.id ?? null;
}
