import { expect, it } from 'vitest';
import type { Artboard } from '../scene/scene.ts';
import type { RectShape } from '../scene/shapes.ts';
import { moveBoard, placeForBoard, resizeBoard } from './boardRules.ts';
import { presetForSize } from './presets.ts';

const board = (id: string, x: number, more = {}) => ({
  id,
  name: '',
  x,
  y: 0,
  w: 100,
  h: 100,
  ...more,
});
const scene: { artboards: Artboard[] } = {
  artboards: [board('a', 0, { preset: 'square' }), board('b', 100)],
};
const box = { x: 0, y: 0, w: 100, h: 100 };

it.each([
  ['gone', box, { ok: false, reason: 'missing' }],
  ['a', { ...box, w: 5 }, { ok: false, reason: 'size' }],
  ['a', { ...box, w: 101 }, { ok: false, reason: 'overlap', other: 'b' }],
])('refuses another size for board %s: %o', (id, to, outcome) => {
  expect(resizeBoard(scene, id, to)).toEqual(outcome);
});

it('keeps the name of a size for as long as that is the same', () => {
  const presetAfter = (to: typeof box, preset?: string) => {
    const outcome = resizeBoard(scene, 'a', to, preset);
    return outcome.ok ? outcome.scene.artboards[0]?.preset : 'refused';
  };
  expect(presetAfter({ ...box, y: 7 })).toBe('square');
  expect(presetAfter({ ...box, h: 90 })).toBeUndefined();
  expect(presetAfter({ ...box, h: 90 }, 'card')).toBe('card');
  expect(presetForSize(1920, 1080)?.id).toBe('slide');
});

it('moves a board with what stands on it', () => {
  const shape = (id: string, x: number): RectShape => ({
    id,
    kind: 'rect',
    x,
    y: 10,
    w: 20,
    h: 20,
    fill: 'none',
    stroke: 'none',
    strokeWidth: 0,
  });
  const moved = moveBoard({ ...scene, shapes: [shape('on', 85), shape('off', 95)] }, 'a', 5, 50);
  expect(moved.artboards.map(({ x, y }) => [x, y])).toEqual([
    [5, 50],
    [100, 0],
  ]);
  expect(moved.shapes.map(({ x, y }) => [x, y])).toEqual([
    [90, 60],
    [95, 10],
  ]);
  expect(placeForBoard(scene.artboards)).toEqual({ x: 280, y: 0 });
});
