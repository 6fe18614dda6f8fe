import { isShortcutKey } from '#lib/core/keyboard.ts';
import type { BooleanOperation } from '@dovrane/engines/graphics/outlines/booleans.ts';
import { translateShape } from '@dovrane/engines/graphics/shapes/place.ts';
import { deleteChosen, group, mayArrange, nudge, reorder, ungroup } from '../commands/arranging.ts';
import { combine } from '../commands/outlining.ts';
import { copyChosen, duplicate, hasCopies, paste } from '../commands/copying.ts';
import { cancelBezier, finishBezierPath } from '../gestures/bezier.ts';
import { applyCrop, cancelCrop } from '../gestures/cropping.ts';
import { isDrawn, shapeBetween } from '../gestures/drawShape.ts';
import { enterShape } from '../gestures/handlePointer.ts';
import { deleteNodes, endPathEdit, nudgeNodes } from '../gestures/nodes.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { Tool } from '../state/gesture.ts';
import { toScene } from '../view/view.ts';
import { beginText } from '../text/writing.ts';

/** What keys do beyond the drawing itself. */
export interface BoardKeyActs {
  fitAll(): void;
  fitSelection(): void;
  /** As the last time. */
  exportAgain(): void;
  /** Asks what becomes of the shapes on it. */
  deleteBoard(id: string): void;
}

const TOOL_KEYS: Readonly<Record<string, Tool>> = {
  v: 'select',
  h: 'hand',
  p: 'pen',
  b: 'bezier',
  r: 'rect',
  o: 'ellipse',
  l: 'line',
  a: 'arrow',
  t: 'text',
  e: 'eraser',
};

const ARROWS: Readonly<Record<string, readonly [number, number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

const isRemoval = (key: string) => key === 'Backspace' || key === 'Delete';

/** A key that was pressed while the drawing has the focus, and no field in it. The first rule that knows it takes it. */
export function handleBoardKey(board: BoardState, event: KeyboardEvent, acts: BoardKeyActs): void {
  const isTaken =
    keyInCrop(board, event) ??
    keyInBezier(board, event) ??
    keyInPath(board, event) ??
    keyOnBoard(board, event, acts) ??
    keyOfView(board, event, acts) ??
    keyOfOutlines(board, event) ??
    (isShortcutKey(event) ? shortcut(board, event, acts) : undefined) ??
    keyOnChosen(board, event) ??
    keyOfTool(board, event);
  if (isTaken) event.preventDefault();
}

/** `true` keeps the browser from acting too, `false` lets it; undefined leaves the key to the next rule. */
type Taken = boolean | undefined;

function keyInCrop(board: BoardState, { key }: KeyboardEvent): Taken {
  if (!board.crop) return undefined;
  if (key === 'Enter') applyCrop(board);
  else if (key === 'Escape') cancelCrop(board);
  else return false;
  return true;
}

function keyInBezier(board: BoardState, { key }: KeyboardEvent): Taken {
  if (!board.bezier || (key !== 'Enter' && key !== 'Escape')) return undefined;
  if (key === 'Enter') finishBezierPath(board, 'open');
  else cancelBezier(board);
  return true;
}

function keyInPath(board: BoardState, { key, shiftKey }: KeyboardEvent): Taken {
  const { pathEdit } = board;
  if (!pathEdit) return undefined;
  const arrow = ARROWS[key];
  const step = shiftKey ? 10 : 1;
  if (key === 'Enter' || key === 'Escape') endPathEdit(board);
  else if (arrow) nudgeNodes(board, pathEdit, arrow[0] * step, arrow[1] * step);
  else if (isRemoval(key)) deleteNodes(board, pathEdit);
  else return undefined;
  return true;
}

function keyOnBoard(board: BoardState, { key }: KeyboardEvent, acts: BoardKeyActs): Taken {
  const { selectedBoard } = board;
  if (selectedBoard !== null && isRemoval(key)) {
    acts.deleteBoard(selectedBoard);
    return true;
  }
  if (key !== 'Escape') return undefined;
  // One step out at a time: a drag, a board, a tool, what is chosen.
  if (board.gesture) {
    board.gesture = null;
    board.giveUp();
    board.snapGuides = board.gaps = [];
  } else if (board.isDrawingBoard) board.isDrawingBoard = false;
  else if (selectedBoard !== null) board.selectedBoard = null;
  else if (board.tool !== 'select') board.tool = 'select';
  else if (board.chosen.size > 0) board.choose([]);
  else return false;
  return true;
}

function keyOfView(board: BoardState, event: KeyboardEvent, acts: BoardKeyActs): Taken {
  const { code, key, shiftKey, ctrlKey, metaKey, repeat } = event;
  const isPlain = !ctrlKey && !metaKey;
  if (shiftKey && isPlain && code === 'Digit1') acts.fitAll();
  else if (shiftKey && isPlain && code === 'Digit2') acts.fitSelection();
  else if (code === 'Space' || key === ' ') {
    if (!repeat) board.isSpaceHeld = true;
  } else return undefined;
  return true;
}

const OPERATIONS: Readonly<Record<string, BooleanOperation>> = {
  KeyU: 'union',
  KeyS: 'subtract',
  KeyI: 'intersect',
};

/** By the place of the key: with Alt it may write another letter. */
function keyOfOutlines(board: BoardState, event: KeyboardEvent): Taken {
  const operation = OPERATIONS[event.code];
  if (!operation || !event.altKey || !(event.ctrlKey || event.metaKey)) return undefined;
  // On some keyboards Ctrl and Alt together are the key for further letters.
  if (event.getModifierState('AltGraph')) return undefined;
  void combine(board, operation);
  return true;
}

function shortcut(board: BoardState, event: KeyboardEvent, acts: BoardKeyActs): Taken {
  const { shiftKey } = event;
  const isAnyChosen = board.chosen.size > 0;
  switch (event.key.toLowerCase()) {
    case 'z':
      if (shiftKey) board.redo();
      else board.undo();
      return true;
    case 'y':
      board.redo();
      return true;
    case 'e':
      acts.exportAgain();
      return true;
    case 'a':
      board.choose(board.shapes.map(({ id }) => id));
      board.tool = 'select';
      return true;
    case 'd':
      if (isAnyChosen) duplicate(board);
      return isAnyChosen;
    case 'c':
      if (isAnyChosen) copyChosen(board);
      return isAnyChosen;
    case 'v':
      if (hasCopies()) paste(board);
      return hasCopies();
    case 'g':
      if (mayArrange(board)) (shiftKey ? ungroup : group)(board);
      return isAnyChosen;
    case ']':
    case '}':
    case '[':
    case '{':
      if (mayArrange(board)) reorder(board, /[\]}]/.test(event.key), shiftKey);
      return isAnyChosen;
    default:
      return undefined;
  }
}

function keyOnChosen(board: BoardState, event: KeyboardEvent): Taken {
  const { key, shiftKey, ctrlKey, metaKey, altKey } = event;
  if (ctrlKey || metaKey || altKey) return undefined;
  if (key === 'Tab') return chooseNext(board, shiftKey ? -1 : 1);
  const [only, ...others] = board.chosenShapes;
  if (!only) return key === 'Enter' ? placeInMiddle(board) : undefined;
  const arrow = ARROWS[key];
  if (arrow) {
    const step = shiftKey ? 10 : 1;
    if (mayArrange(board)) nudge(board, arrow[0] * step, arrow[1] * step);
  } else if (isRemoval(key)) deleteChosen(board);
  else if (key === 'Enter' && board.tool !== 'select') return placeInMiddle(board);
  else if (key === 'Enter' && others.length === 0 && !only.locked) enterShape(board, only);
  else return undefined;
  return true;
}

/** From shape to shape; behind the last one the focus leaves the drawing. */
function chooseNext(board: BoardState, by: 1 | -1): Taken {
  const shapes = board.shapes.filter(({ hidden, locked }) => !hidden && !locked);
  const at = shapes.findIndex(({ id }) => id === board.primary);
  const next = at < 0 ? (by > 0 ? 0 : shapes.length - 1) : at + by;
  const shape = shapes[next];
  board.choose(shape ? [shape.id] : []);
  return shape !== undefined;
}

/** How large a shape is that was not drawn, in pixels of the screen. */
const [WIDTH, HEIGHT] = [160, 100];

/** With a tool that draws, a shape for whoever has no pointer. */
function placeInMiddle(board: BoardState): Taken {
  const { tool, size, zoom } = board;
  const middle = toScene(board, { x: size.w / 2, y: size.h / 2 });
  if (tool === 'text') {
    beginText(board, middle);
    return true;
  }
  if (!isDrawn(tool) || tool === 'pen') return undefined;
  const [w, h] = [WIDTH / zoom, HEIGHT / zoom];
  const shape = shapeBetween(board, tool, { x: 0, y: 0 }, { x: w, y: h });
  const placed = translateShape(shape, Math.round(middle.x - w / 2), Math.round(middle.y - h / 2));
  board.commit({ shapes: [...board.shapes, placed] });
  board.choose([placed.id]);
  board.tool = 'select';
  return true;
}

function keyOfTool(board: BoardState, event: KeyboardEvent): Taken {
  const tool = TOOL_KEYS[event.key.toLowerCase()];
  if (!tool || event.ctrlKey || event.metaKey || event.altKey) return undefined;
  board.takeTool(tool);
  return true;
}
