import { describe, expect, it } from 'vitest';
import type { Box, DvgShape, RectShape, TextShape } from '../scene/shapes.ts';
import { alignShapes, distributeShapes, reorderShapes } from './arrange.ts';
import { shapeBounds } from './bounds.ts';
import { fitShapeToBox, translateShape } from './place.ts';
import { resizeBoxByEdges, resizeTurnedBox, turnPoint } from './resize.ts';
import { gapMarkers, snapMove } from './snap.ts';

const look = { fill: '#fff', stroke: 'none', strokeWidth: 0 };
const rect = (id: string, x = 0, y = 0, w = 10, h = 10): RectShape => ({
  ...look,
  id,
  kind: 'rect',
  x,
  y,
  w,
  h,
});
const text: TextShape = {
  ...look,
  id: 't',
  kind: 'text',
  x: 5,
  y: 50,
  text: '0123456789\n0123456789',
  fontSize: 20,
  fontFamily: '',
};
const all: DvgShape[] = [
  rect('rect', 10, 20, 40, 30),
  text,
  { ...look, id: 'ellipse', kind: 'ellipse', cx: 20, cy: 30, rx: 10, ry: 5 },
  {
    ...look,
    id: 'pen',
    kind: 'pen',
    points: [
      { x: 9, y: 3 },
      { x: 1, y: 8 },
    ],
  },
  { ...look, id: 'line', kind: 'line', x1: 30, y1: 5, x2: 10, y2: 9 },
  {
    ...look,
    id: 'path',
    kind: 'path',
    d: 'M0 0',
    bbox: { x: 1, y: 2, w: 3, h: 4 },
    sx: 2,
    sy: 3,
    tx: 5,
    ty: 6,
  },
  { ...look, id: 'table', kind: 'table', x: 7, y: 8, cols: [20, 30], rows: [10] },
];

it('knows the box of a text by its letters', () => {
  expect(shapeBounds(text)).toEqual({ x: 5, y: 30, w: expect.closeTo(110), h: 48 });
  expect(shapeBounds({ ...text, text: '0123456789', wrapWidth: 50 })).toMatchObject({
    w: 50,
    h: 72,
  });
});

it.each(all)('$kind fills the box that it is moved and fitted to', (shape) => {
  const from = shapeBounds(shape);
  expect(shapeBounds(translateShape(shape, 3, -4))).toEqual({
    ...from,
    x: from.x + 3,
    y: from.y - 4,
  });
  const to = { x: 100, y: 200, w: from.w * 2, h: from.h * 2 };
  const fitted = shapeBounds(fitShapeToBox(shape, to, from));
  for (const member of ['x', 'y', 'w', 'h'] as const)
    expect(fitted[member]).toBeCloseTo(to[member]);
});

describe('arranging', () => {
  const row = [rect('a'), rect('b', 15), rect('c', 90)];
  const xs = (shapes: readonly DvgShape[]) => shapes.map((shape) => shapeBounds(shape).x);
  const chosen = new Set(['a', 'b', 'c']);

  it('aligns and spaces what is chosen', () => {
    expect(xs(alignShapes(row, new Set(['a', 'c']), 'right'))).toEqual([90, 15, 90]);
    expect(xs(distributeShapes(row, chosen, 'h'))).toEqual([0, 45, 90]);
    expect(alignShapes(row, new Set(['a']), 'right')).toBe(row);
    expect(distributeShapes(row, new Set(['a', 'b']), 'h')).toBe(row);
  });

  it.each([
    ['a', true, false, 'bacd'],
    ['ab', true, false, 'cabd'],
    ['cd', true, false, 'abcd'],
    ['c', false, false, 'acbd'],
    ['ac', true, true, 'bdac'],
    ['bd', false, true, 'bdac'],
  ])('takes %s forward: %s, to the end: %s', (ids, forward, toTheEnd, order) => {
    const shapes = [...'abcd'].map((id) => rect(id));
    const moved = reorderShapes(shapes, new Set(ids), forward, toTheEnd);
    expect(moved.map(({ id }) => id).join('')).toBe(order);
  });
});

describe('resizing', () => {
  const box = { x: 0, y: 0, w: 100, h: 50 };

  it.each<[string, number, number, boolean, Box]>([
    ['w', 200, 0, false, { x: 99, y: 0, w: 1, h: 50 }],
    ['se', 200, 60, false, { x: 0, y: 0, w: 200, h: 60 }],
    ['se', 200, 60, true, { x: 0, y: 0, w: 200, h: 100 }],
    ['nw', 50, 40, true, { x: 50, y: 25, w: 50, h: 25 }],
  ])('%s to %d, %d', (edges, x, y, keepRatio, result) => {
    expect(resizeBoxByEdges(edges, box, { x, y }, keepRatio)).toEqual(result);
  });

  it('leaves the opposite corner of a turned box where it was', () => {
    const cornerOf = ({ x, y, w, h }: Box) =>
      turnPoint({ x, y }, { x: x + w / 2, y: y + h / 2 }, 30);
    const resized = resizeTurnedBox('se', box, 30, { x: 180, y: 140 });
    expect(resized.w).toBeGreaterThan(150);
    expect(cornerOf(resized).x).toBeCloseTo(cornerOf(box).x);
    expect(cornerOf(resized).y).toBeCloseTo(cornerOf(box).y);
  });
});

describe('moving beside others', () => {
  const other = { x: 100, y: 0, w: 20, h: 20 };

  it('ends in line with what is near enough', () => {
    const box = { x: 0, y: 0, w: 10, h: 10 };
    expect(snapMove(box, 87, 50, [other], 3)).toEqual({ dx: 90, dy: 50, guides: [{ x: 100 }] });
    expect(snapMove(box, 86, 50, [other], 3)).toEqual({ dx: 86, dy: 50, guides: [] });
    expect(snapMove(box, 40, 0, [], 3, [42])).toEqual({ dx: 42, dy: 0, guides: [{ x: 42 }] });
  });

  it('tells the gaps to the nearest ones', () => {
    const box = { x: 50, y: 0, w: 10, h: 10 };
    const above = { x: 55, y: -30, w: 50, h: 10 };
    expect(gapMarkers(box, [{ ...other, x: 300 }, other, above])).toEqual([
      { x1: 60, y1: 5, x2: 100, y2: 5, dist: 40, axis: 'x' },
      { x1: 57.5, y1: -20, x2: 57.5, y2: 0, dist: 20, axis: 'y' },
    ]);
  });
});
