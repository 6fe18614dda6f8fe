import type { Box, DvgShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { newId } from '../commands/newIds.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { beginText, commitPendingText, editText } from '../text/writing.ts';
import { moveBezier, pressBezier, releaseBezier } from './bezier.ts';
import { dragCrop } from './cropping.ts';
import { beginDrawing, drawTo, endDrawing, isDrawn } from './drawShape.ts';
import { beginErasing, eraseTo } from './erasing.ts';
import { beginMove, move } from './moveShapes.ts';
import {
  beginPathEdit,
  chooseNodes,
  doubleClickPath,
  dragNode,
  endPathEdit,
  hoverPath,
  nodeAt,
  pressNode,
} from './nodes.ts';
import type { BoardPointer } from './pointer.ts';
import { LEAST_BOARD } from './settings.ts';
import { beginResize, beginRotation, resize, rotate } from './transform.ts';

/** The frame within which guides make sense; a guide that is dragged out of it goes. */
export type Frame = Box;

export function handlePointerDown(board: BoardState, pointer: BoardPointer): void {
  const { at, view, target } = pointer;
  // A press beside what is being written ends it.
  const wasWriting = board.pendingText !== null && board.pendingText.value.trim() !== '';
  commitPendingText(board);
  if (wasWriting) return;
  const { crop, pathEdit, tool } = board;
  if (pointer.pans || board.isSpaceHeld || tool === 'hand') {
    board.gesture = { type: 'pan', startPan: board.pan, startVB: view };
    return;
  }
  if (crop) {
    const dir = handleOf(target, 'data-crop-handle');
    if (dir) board.gesture = { type: 'crop', dir, startBox: crop.box };
    return;
  }
  if (board.isDrawingBoard) {
    board.gesture = { type: 'board', press: at, rect: { ...at, w: 0, h: 0 } };
    return;
  }
  if (tool === 'bezier') return pressBezier(board, pointer);
  if (tool === 'text') return beginText(board, at);
  if (tool === 'eraser') return beginErasing(board, pointer);
  if (isDrawn(tool)) return beginDrawing(board, tool, pointer);
  if (pathEdit) {
    const node = nodeAt(target);
    if (node) return pressNode(board, pathEdit, node, pointer);
    return beginMarquee(board, at, true);
  }
  pressSelect(board, pointer);
}

const handleOf = (target: Element | null, name: string) =>
  target?.closest(`[${name}]`)?.getAttribute(name) ?? undefined;

function pressSelect(board: BoardState, pointer: BoardPointer): void {
  const { target, at, shift } = pointer;
  const guide = board.guides.find(({ id }) => id === handleOf(target, 'data-guide'));
  if (guide) return void (board.gesture = { type: 'guide', id: guide.id, axis: guide.axis });
  const [only, ...others] = board.chosenShapes;
  const dir = handleOf(target, 'data-resize-handle');
  if (only && others.length === 0 && dir) return beginResize(board, only, dir);
  if (only && others.length === 0 && target?.closest('[data-rotate-handle]')) {
    return beginRotation(board, only, pointer);
  }
  const shape = board.byId.get(handleOf(target, 'data-shape-id') ?? '');
  if (!shape) {
    if (!shift) board.choose([]);
    board.selectedBoard = null;
    return beginMarquee(board, at, false);
  }
  board.selectedBoard = null;
  if (choosePressed(board, shape, shift)) beginMove(board, pointer);
}

/** Answers whether the pressed shape is among the chosen ones now: with Shift, a press can take it away. */
export function choosePressed(board: BoardState, shape: DvgShape, shift: boolean): boolean {
  const held = heldWith(board, shape);
  if (shift) {
    const isChosen = board.isChosen(shape.id);
    const rest = [...board.chosen].filter((id) => !held.includes(id));
    board.choose(isChosen ? rest : [...rest, ...held]);
    return !isChosen;
  }
  if (!board.isChosen(shape.id)) board.choose(held);
  return true;
}

/** A shape of a group is chosen with all of it, and counts as the one that was chosen last. */
function heldWith({ shapes }: BoardState, shape: DvgShape): string[] {
  const groups = new Set(shape.groups);
  const held = shapes.filter((one) => one.groups?.some((group) => groups.has(group)));
  return [...held.map(({ id }) => id).filter((id) => id !== shape.id), shape.id];
}

function beginMarquee(board: BoardState, press: Point, inPath: boolean): void {
  board.gesture = { type: 'marquee', press, rect: { ...press, w: 0, h: 0 }, inPath };
}

const between = (one: Point, other: Point): Box => ({
  x: Math.min(one.x, other.x),
  y: Math.min(one.y, other.y),
  w: Math.abs(one.x - other.x),
  h: Math.abs(one.y - other.y),
});

export function handlePointerMove(board: BoardState, pointer: BoardPointer): void {
  const { gesture, pathEdit, crop } = board;
  const { at, view } = pointer;
  if (!gesture) {
    if (board.tool === 'bezier') moveBezier(board, pointer);
    else if (pathEdit) hoverPath(board, pathEdit, pointer);
    return;
  }
  switch (gesture.type) {
    case 'board': {
      const { x, y, w, h } = between(gesture.press, at);
      const rect = { x: Math.round(x), y: Math.round(y), w: Math.round(w), h: Math.round(h) };
      board.gesture = { ...gesture, rect };
      return;
    }
    case 'pan': {
      const { startPan, startVB } = gesture;
      board.pan = { x: startPan.x + view.x - startVB.x, y: startPan.y + view.y - startVB.y };
      return;
    }
    case 'guide': {
      const pos = gesture.axis === 'h' ? at.y : at.x;
      const moved = board.guides.map((guide) =>
        guide.id === gesture.id ? { ...guide, pos } : guide,
      );
      return board.live({ guides: moved });
    }
    case 'crop':
      return crop ? dragCrop(board, crop, gesture, pointer) : undefined;
    case 'node':
      return pathEdit ? dragNode(board, pathEdit, gesture, pointer) : undefined;
    case 'erase':
      return eraseTo(board, gesture.id, pointer);
    case 'rotate':
      return rotate(board, gesture, pointer);
    case 'resize':
      return resize(board, gesture, pointer);
    case 'marquee':
      board.gesture = { ...gesture, rect: between(gesture.press, at) };
      return;
    case 'move':
      return move(board, gesture, pointer);
    case 'draw':
      return drawTo(board, gesture, pointer);
  }
}

export function handlePointerUp(board: BoardState, frame: Frame, shift = false): void {
  const { gesture, pathEdit } = board;
  board.gesture = null;
  board.snapGuides = [];
  board.gaps = [];
  if (board.bezier) releaseBezier(board);
  switch (gesture?.type) {
    case 'board':
      return addDrawnBoard(board, gesture.rect);
    case 'guide':
      return endGuide(board, gesture.id, frame);
    case 'node':
    case 'erase':
    case 'rotate':
    case 'resize':
      return board.commit();
    case 'marquee':
      if (pathEdit && gesture.inPath) {
        const { w, h } = gesture.rect;
        if (w < 2 && h < 2) return endPathEdit(board);
        return chooseNodes(board, pathEdit, gesture.rect);
      }
      return chooseWithin(board, gesture.rect, shift);
    case 'move':
      return gesture.moved ? board.commit() : undefined;
    case 'draw':
      return endDrawing(board, gesture.shape);
    default:
      return undefined;
  }
}

function addDrawnBoard(board: BoardState, rect: Box): void {
  board.isDrawingBoard = false;
  if (rect.w < LEAST_BOARD || rect.h < LEAST_BOARD) return;
  const added = { id: newId(), name: '', ...rect };
  board.commit({ boards: [...board.boards, added] });
  board.choose([]);
  board.selectedBoard = board.activeBoard = added.id;
}

function endGuide(board: BoardState, id: string, { x, y, w, h }: Frame): void {
  const isOutside = (guide: { axis: string; pos: number }) =>
    guide.axis === 'h' ? guide.pos < y || guide.pos > y + h : guide.pos < x || guide.pos > x + w;
  board.commit({
    guides: board.guides.filter((guide) => guide.id !== id || !isOutside(guide)),
  });
}

/** All that a rectangle touches. */
function chooseWithin(board: BoardState, { x, y, w, h }: Box, adds: boolean): void {
  if (w < 2 && h < 2) return;
  const touched = board.shapes.filter((shape) => {
    if (shape.hidden || shape.locked) return false;
    const box = shapeBounds(shape);
    return box.x <= x + w && box.x + box.w >= x && box.y <= y + h && box.y + box.h >= y;
  });
  const ids = touched.flatMap((shape) => heldWith(board, shape));
  const chosen = new Set([...(adds ? board.chosen : []), ...ids]);
  board.choose(board.shapes.filter(({ id }) => chosen.has(id)).map(({ id }) => id));
}

/** `fit` shows the whole drawing. */
export function handleDoubleClick(board: BoardState, pointer: BoardPointer, fit: () => void): void {
  if (board.pathEdit) return doubleClickPath(board, board.pathEdit, pointer);
  if (board.bezier || board.crop) return;
  const id = pointer.target?.closest('[data-shape-id]')?.getAttribute('data-shape-id') ?? '';
  const shape = board.tool === 'select' ? board.byId.get(id) : undefined;
  if (shape && !shape.locked) enterShape(board, shape);
  else fit();
}

/** Into what a shape consists of: the words of a text, the points of a path. Any other is chosen without its group. */
export function enterShape(board: BoardState, shape: DvgShape): void {
  board.gesture = null;
  if (shape.kind === 'text') editText(board, shape);
  else if (shape.kind === 'path') beginPathEdit(board, shape);
  else board.choose([shape.id]);
}
