import { loadFallbackFont, loadLayoutEngine } from '../draw/slideCanvasRenderer.ts';
import { expect, test } from 'vitest';
import type { SceneShape } from '../scene.ts';
import { clickTargetsOf } from './clickTargets.ts';
import { openTargets } from './openTargets.ts';

const url = 'https://example.org/';
const text: SceneShape = {
  id: 4,
  x: 100,
  y: 50,
  w: 200,
  h: 300,
  paras: [
    [{ t: 'Nothing here', sz: 2000 }],
    [
      { t: 'Grüße, ', sz: 2000 },
      { t: 'a link that is ', link: { url }, sz: 2000 },
      { t: 'long', b: 1, link: { url }, sz: 2000 },
    ],
  ],
};
/** A canvas pixel is a point, and so is a length of the scene. */
const SCALE = 1 / 12_700;
const inPoints = (shape: SceneShape): SceneShape => {
  const { x = 0, y = 0, w = 0, h = 0 } = shape;
  return { ...shape, x: x / SCALE, y: y / SCALE, w: w / SCALE, h: h / SCALE };
};

async function targetsOf(...shapes: SceneShape[]) {
  globalThis.__DV_FONT_BASE = '/slides';
  const { LayoutEngine } = await loadLayoutEngine();
  const engine = new LayoutEngine();
  await loadFallbackFont(engine);
  return clickTargetsOf({ shapes: shapes.map(inPoints) }, 640, 360, SCALE, engine);
}

test('each line of linked words can be pressed where it stands', async () => {
  const [whole, first, second, ...more] = await targetsOf(text);
  expect(whole).toMatchObject({ shapeId: 4, shape: true, x: 100, y: 50, w: 200, h: 300 });
  expect(whole?.href).toBeUndefined();
  expect(more).toEqual([]);
  const line = { shape: false, href: url, label: 'a link that is long' };
  expect(first).toMatchObject({ ...line, continued: false });
  expect(second).toMatchObject({ ...line, continued: true });
  // Behind the words before it, and one line of 24 points below another.
  expect(first?.x).toBeGreaterThan(150);
  expect(first?.y).toBeGreaterThan(70);
  expect(second?.x).toBeLessThan(110);
  expect((second?.y ?? 0) - (first?.y ?? 0)).toBeCloseTo(24, 0);
});

test('a shape that is turned takes up another place, and a cell goes by its table', async () => {
  const place = { x: 100, y: 100, w: 100, h: 20 };
  const cell = { table: 7, row: 0, column: 0, rows: 1, columns: 1 };
  const [turned, inTable] = await targetsOf(
    { id: 1, rot: 90 * 60_000, ...place },
    { id: 0, cell, ...place },
  );
  const [x, y, w, h] = [turned?.x, turned?.y, turned?.w, turned?.h].map((one) =>
    Math.round(one ?? 0),
  );
  expect([x, y, w, h]).toEqual([140, 60, 20, 100]);
  expect(inTable).toMatchObject({ shapeId: 7, steps: [7] });
});

test('only what is seen and leads somewhere can be pressed', async () => {
  const targets = await targetsOf(
    text,
    { id: 5, link: { url: 'javascript:alert(1)' } },
    { id: 6, link: { goto: 'here' } },
    { id: 7, link: { goto: 'gone' } },
    { id: 8, media: { kind: 'audio', file: 'a.mp3' } },
    { id: 9, link: { goto: 'here' } },
  );
  const gone = { op: 0, sx: 1, sy: 1, dx: 0, dy: 0 };
  const open = openTargets(
    targets,
    (name) => (name === '4:1' || name === 9 ? gone : undefined),
    ({ goto }) => (goto === 'here' ? 2 : undefined),
  );
  expect(open.map(({ shapeId, to }) => [shapeId, to])).toEqual([
    [6, 2],
    [8, undefined],
  ]);
});
