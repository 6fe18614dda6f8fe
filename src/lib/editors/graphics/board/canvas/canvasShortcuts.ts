import { isShortcutKey } from '#lib/core/keyboard.ts';
import type { AlignEdge } from '@dovrane/engines/graphics/shapes/arrange.ts';
import { align, distribute, mayArrange, toggleChosen } from '../commands/arranging.ts';
import { handleBoardKey, type BoardKeyActs } from '../keys/handleBoardKey.ts';
import type { BoardState } from '../state/boardState.svelte.ts';

export interface CanvasKeyActs extends BoardKeyActs {
  /** Shows the list of all shapes, or closes it. */
  toggleLayers(): void;
}

const EDGES: Readonly<Record<string, AlignEdge>> = {
  a: 'left',
  d: 'right',
  h: 'centerX',
  w: 'top',
  s: 'bottom',
  v: 'centerY',
};

/** A key while nobody writes. What is not known here does what it does on the board. */
export function handleCanvasKey(
  board: BoardState,
  event: KeyboardEvent,
  acts: CanvasKeyActs,
): void {
  if (isOwn(board, event, acts)) event.preventDefault();
  else handleBoardKey(board, event, acts);
}

function isOwn(board: BoardState, event: KeyboardEvent, acts: CanvasKeyActs): boolean {
  const { key, shiftKey, altKey, ctrlKey, metaKey } = event;
  const letter = letterOf(event);
  if (key === 'F2') acts.toggleLayers();
  else if (isShortcutKey(event) && shiftKey && letter === 'r') board.hasRulers = !board.hasRulers;
  else if (ctrlKey || metaKey) return false;
  else if (altKey) return arrange(board, letter, shiftKey);
  else if (letter === 'g') board.hasGrid = !board.hasGrid;
  else if (board.chosen.size === 0 || board.tool !== 'select') return false;
  else if (letter === 'h') toggleChosen(board, 'hidden');
  else if (letter === 'l') toggleChosen(board, 'locked');
  else return false;
  return true;
}

function arrange(board: BoardState, letter: string, isSpacing: boolean): boolean {
  const edge = EDGES[letter];
  const axis = letter === 'h' || letter === 'v' ? letter : undefined;
  if (isSpacing ? !axis : !edge) return false;
  if (!mayArrange(board)) return true;
  if (isSpacing && axis) distribute(board, axis);
  else if (edge) align(board, edge);
  return true;
}

/** With Alt some keyboards write another sign; the key is then known by its place. */
const letterOf = ({ key, code }: KeyboardEvent) =>
  (/^[a-z]$/i.test(key) ? key : code.replace(/^Key/, '')).toLowerCase();
