import { expect, test } from 'vitest';
import type { SceneShape } from '../../scene.ts';
import { freePlace } from './freePlace.ts';

const place = (x: number, y: number, w: number, h: number) => ({ x, y, w, h });
const shape = (box: ReturnType<typeof place>, more: Partial<SceneShape> = {}): SceneShape => ({
  id: 1,
  ...box,
  ...more,
});

test.each([
  ['an empty slide', [], place(300, 300, 400, 200)],
  ['a backdrop and an empty title', [place(0, 0, 1000, 600)], place(300, 300, 400, 200)],
  ['text on the left', [place(50, 150, 450, 400)], place(520, 300, 400, 200)],
  ['a row with less room', [place(0, 180, 1000, 420)], place(300, 20, 400, 140)],
  ['a full slide', [place(100, 50, 800, 500)], undefined],
])('with %s, something new stands where it covers nothing', (_, taken, found) => {
  const shapes = [
    ...taken.map((box) => shape(box)),
    shape(place(100, 250, 800, 200), { awaits: 'text' }),
  ];
  const free = freePlace([1000, 600], shapes, place(300, 300, 400, 200));
  if (!found) return expect(free).toBeUndefined();
  for (const side of ['x', 'y', 'w', 'h'] as const) {
    expect(Math.abs((free?.[side] ?? -99) - found[side]), side).toBeLessThanOrEqual(20);
  }
});
