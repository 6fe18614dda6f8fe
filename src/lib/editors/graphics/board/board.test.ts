import { shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { turnPoint } from '@dovrane/engines/graphics/shapes/resize.ts';
import { turnedPath } from '@dovrane/engines/graphics/paths/placedPath.ts';
import type { DvgShape, ImageShape, PathShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { describe, expect, it, vi } from 'vitest';
import { copyChosen, paste } from './commands/copying.ts';
import { combine, growShapes } from './commands/outlining.ts';
import { applyStyle } from './commands/styling.ts';
import { applyCrop, beginCrop } from './gestures/cropping.ts';
import {
  handleDoubleClick,
  handlePointerDown,
  handlePointerMove,
  handlePointerUp,
} from './gestures/handlePointer.ts';
import { beginPathEdit, dragNode, nudgeNodes, pressNode } from './gestures/nodes.ts';
import type { BoardPointer } from './gestures/pointer.ts';
import { handleBoardKey } from './keys/handleBoardKey.ts';
import { BoardState } from './state/boardState.svelte.ts';
import { moveSpans } from './text/moveSpans.ts';
import { beginText, commitPendingText, editText } from './text/writing.ts';

const look = { fill: '#ffffff', stroke: '#000000', strokeWidth: 1 };
const rect = (id: string, x = 0, y = 0): DvgShape => ({
  ...look,
  id,
  kind: 'rect',
  x,
  y,
  w: 40,
  h: 20,
});
const frame = { x: 0, y: 0, w: 1000, h: 800 };

function boardWith(...shapes: DvgShape[]) {
  const onchange = vi.fn();
  const board = new BoardState({ shapes, guides: [], boards: [] }, { onchange });
  board.size = { w: 1000, h: 800 };
  return { board, onchange };
}

const pointer = (x: number, y: number, more: Partial<BoardPointer> = {}): BoardPointer => ({
  at: { x, y },
  view: { x, y },
  target: null,
  shift: false,
  alt: true,
  isDown: true,
  isTouch: false,
  pans: false,
  ...more,
});

/** The element of a shape, as far as gestures ask it. */
const shapeElement = (id: string) =>
  ({
    closest: (name: string) => (name === '[data-shape-id]' ? { getAttribute: () => id } : null),
  }) as unknown as Element;

function drag(board: BoardState, from: BoardPointer, ...to: BoardPointer[]) {
  handlePointerDown(board, from);
  for (const next of to) handlePointerMove(board, next);
  handlePointerUp(board, frame);
}

const press = (board: BoardState, key: string, more = {}) => {
  const event = { key, code: '', preventDefault: vi.fn(), target: null, ...more };
  const acts = {
    fitAll: vi.fn(),
    fitSelection: vi.fn(),
    exportAgain: vi.fn(),
    deleteBoard: vi.fn(),
  };
  handleBoardKey(board, event as never, acts);
  return event.preventDefault.mock.calls.length > 0;
};

describe('steps that can be taken back', () => {
  it('is one for a whole drag, and none for a press', () => {
    const { board, onchange } = boardWith(rect('a'));
    board.choose(['a']);
    const on = { target: shapeElement('a') };
    drag(board, pointer(5, 5, on));
    expect(board.history.canUndo).toBe(false);
    drag(board, pointer(5, 5, on), pointer(15, 5), pointer(25, 9));
    expect(board.shapes[0]).toMatchObject({ x: 20, y: 4 });
    expect(onchange).toHaveBeenCalledOnce();
    press(board, 'z', { ctrlKey: true });
    expect(board.shapes[0]).toMatchObject({ x: 0, y: 0 });
    expect(board.history.canUndo).toBe(false);
    press(board, 'z', { ctrlKey: true, shiftKey: true });
    expect(board.shapes[0]).toMatchObject({ x: 20, y: 4 });
  });

  it('brings back a board with the shapes on it', () => {
    const one = { id: 'b', name: '', x: 0, y: 0, w: 100, h: 100 };
    const board = new BoardState({ shapes: [rect('a')], guides: [], boards: [one] });
    board.commit({ shapes: [], boards: [] });
    board.undo();
    expect([board.shapes.length, board.boards.length]).toEqual([1, 1]);
  });
});

it('draws what was dragged, and nothing for a click', () => {
  const { board } = boardWith();
  board.tool = 'ellipse';
  drag(board, pointer(10, 10), pointer(11, 11));
  expect(board.shapes).toHaveLength(0);
  board.style = { ...board.style, opacity: 0.5 };
  drag(board, pointer(50, 40), pointer(10, 20));
  expect(board.shapes).toMatchObject([{ cx: 30, cy: 30, rx: 20, ry: 10, opacity: 0.5 }]);
  expect(board.tool).toBe('select');
});

it('pastes copies further and further away, and holds several together', () => {
  const { board } = boardWith(rect('a'), rect('b', 100));
  board.choose(['a', 'b']);
  copyChosen(board);
  paste(board);
  paste(board);
  const [, , first, second, third] = board.shapes;
  expect([first, third].map((shape) => shape && shapeBounds(shape).x)).toEqual([16, 32]);
  expect(first?.groups).toHaveLength(1);
  expect(first?.groups).toEqual(second?.groups);
  expect(third?.groups).not.toEqual(first?.groups);
});

it('gives a style only to those that can have it, and writes nothing that is usual', () => {
  const picture: ImageShape = { ...look, id: 'p', kind: 'image', href: '', x: 0, y: 0, w: 9, h: 9 };
  const { board } = boardWith(rect('a'), picture);
  board.choose(['a', 'p']);
  applyStyle(board, { fill: 'red', opacity: 0.5 });
  applyStyle(board, { opacity: 1 });
  expect(board.shapes[0]).toEqual({ ...rect('a'), fill: 'red' });
  expect(board.shapes[1]).toEqual(picture);
});

describe('writing', () => {
  const text = 'Grüezi all';

  it.each([
    ['before a bold word', 'Ja, Grüezi all', 'Ja, Grüezi [all]'],
    ['within it', 'Grüezi alllll', 'Grüezi [alllll]'],
    ['over a part of it', 'Grüezi ae', 'Grüezi [ae]'],
    ['without it', 'Grüezi ', 'Grüezi '],
    ['an accent before it', 'Gruezi all', 'Gruezi [all]'],
  ])('%s', (_, after, marked) => {
    const [span] = moveSpans(text, after, [{ start: 8, end: 11, bold: true }]);
    const bytes = new TextEncoder().encode(after);
    const part = (from: number, to?: number) => new TextDecoder().decode(bytes.slice(from, to));
    expect(
      span ? `${part(0, span.start)}[${part(span.start, span.end)}]${part(span.end)}` : after,
    ).toBe(marked);
  });

  it('makes a step only of what changed, and takes an emptied text away', () => {
    const { board } = boardWith();
    beginText(board, { x: 5, y: 50 });
    commitPendingText(board);
    expect(board.history.canUndo).toBe(false);
    beginText(board, { x: 5, y: 50 });
    if (board.pendingText) board.pendingText = { ...board.pendingText, value: ' Hello ' };
    commitPendingText(board);
    const [written] = board.shapes;
    expect(written).toMatchObject({ kind: 'text', text: 'Hello', fill: board.style.stroke });
    if (written?.kind !== 'text') return;
    editText(board, written);
    commitPendingText(board);
    expect(board.shapes[0]).toBe(written);
    editText(board, written);
    if (board.pendingText) board.pendingText = { ...board.pendingText, value: '' };
    commitPendingText(board);
    expect(board.shapes).toHaveLength(0);
  });
});

it('crops a turned and rubbed picture without moving what is left', () => {
  const picture: ImageShape = {
    ...look,
    id: 'p',
    kind: 'image',
    href: '',
    x: 0,
    y: 0,
    w: 200,
    h: 100,
    rotation: 90,
    erase: [{ pts: [{ x: 0.75, y: 0.5 }], w: 0.1 }],
  };
  const { board } = boardWith(picture);
  beginCrop(board, picture);
  if (board.crop) board.crop = { ...board.crop, box: { x: 100, y: 0, w: 100, h: 100 } };
  applyCrop(board);
  const [cropped] = board.shapes;
  if (cropped?.kind !== 'image') throw new Error('No picture');
  expect(cropped).toMatchObject({ w: 100, h: 100, crop: { x: 0.5, y: 0, w: 0.5, h: 1 } });
  // The right half of the picture, turned about the old middle, lies below it.
  expect(cropped).toMatchObject({ x: expect.closeTo(50), y: expect.closeTo(50) });
  expect(cropped.erase?.[0]).toMatchObject({ pts: [{ x: 0.5, y: 0.5 }], w: 0.2 });
});

it('moves one point of a turned path, and leaves the others where they are', () => {
  const path: PathShape = {
    ...look,
    id: 'p',
    kind: 'path',
    d: 'M 0 0 L 100 0 L 100 50 L 0 0 Z',
    bbox: { x: 0, y: 0, w: 100, h: 50 },
    sx: 2,
    sy: 1,
    tx: 10,
    ty: 20,
    rotation: 30,
  };
  const points = (shape: DvgShape | undefined) =>
    shape?.kind === 'path' ? (turnedPath(shape)[0]?.anchors ?? []) : [];
  const { board } = boardWith(path);
  beginPathEdit(board, path);
  const [first, second, third] = points(path);
  if (!board.pathEdit || !first || !second || !third) throw new Error('No path');
  pressNode(board, board.pathEdit, { si: 0, ai: 1, kind: 'anchor' }, pointer(second.x, second.y));
  const { gesture, pathEdit } = board;
  if (gesture?.type !== 'node') throw new Error('No drag');
  dragNode(board, pathEdit, gesture, pointer(second.x + 30, second.y - 70));
  board.commit();
  const [one, two, three, ...more] = points(board.shapes[0]);
  expect(one?.x).toBeCloseTo(first.x, 2);
  expect(three?.y).toBeCloseTo(third.y, 2);
  expect([two?.x, two?.y]).toEqual([
    expect.closeTo(second.x + 30, 1),
    expect.closeTo(second.y - 70, 1),
  ]);
  // A closed path ends where it began, and gets no further point each time.
  expect(more).toHaveLength(1);
  if (board.pathEdit) nudgeNodes(board, board.pathEdit, 10, 0);
  expect(points(board.shapes[0])).toHaveLength(4);
  const moved = turnPoint({ x: 10, y: 0 }, { x: 0, y: 0 }, 30);
  expect(points(board.shapes[0])[1]?.x).toBeCloseTo(second.x + 30 + moved.x, 1);
});

it('leads through a drawing by keys alone', () => {
  const { board } = boardWith(rect('a'));
  expect(press(board, 'Tab')).toBe(true);
  expect(board.primary).toBe('a');
  press(board, 'ArrowRight', { shiftKey: true });
  expect(board.shapes[0]).toMatchObject({ x: 10 });
  // Behind the last shape the focus goes on.
  expect(press(board, 'Tab')).toBe(false);
  press(board, 'r');
  press(board, 'Enter');
  expect(board.shapes).toHaveLength(2);
  press(board, 'Delete');
  expect(board.shapes).toHaveLength(1);
  press(board, 'Escape');
  expect(press(board, 'Escape')).toBe(false);
});

it('joins what is chosen where the lowest stood, as one step, and leaves what cannot shrink', async () => {
  const { board } = boardWith(rect('below', 500), rect('a'), rect('between', 300), rect('b', 20));
  board.choose(['a', 'b']);
  await combine(board, 'union');
  const [below, joined, between] = board.shapes;
  expect([below?.id, between?.id, board.shapes.length]).toEqual(['below', 'between', 3]);
  expect(joined && shapeBounds(joined)).toEqual({ x: 0, y: 0, w: 60, h: 20 });
  expect(board.chosenShapes).toEqual([joined]);
  await growShapes(board, -10);
  expect(board.shapes[1]).toBe(joined);
  board.undo();
  expect(board.shapes.map(({ id }) => id)).toEqual(['below', 'a', 'between', 'b']);
  // Nothing lies in both.
  board.choose(['below', 'a']);
  await combine(board, 'intersect');
  expect(board.shapes).toHaveLength(4);
});

it('chooses one part of a group by a double click', () => {
  const groups = ['logo'];
  const { board } = boardWith({ ...rect('a'), groups }, { ...rect('b', 60), groups });
  const onB = pointer(70, 10, { target: shapeElement('b') });
  drag(board, onB);
  expect(board.chosen.size).toBe(2);
  handleDoubleClick(board, onB, vi.fn());
  applyStyle(board, { fill: '#ff0000' });
  expect(board.shapes.map(({ fill }) => fill)).toEqual(['#ffffff', '#ff0000']);
});
