import { expect, it } from 'vitest';
import { engineWith } from '../../../text/samples/enginesInTests.ts';
import type { SceneRun, SceneShape } from '../../scene.ts';
import { fitTextScale, shrinkOnOverflow } from './fitText.ts';
import { keptText } from './keptText.ts';
import { layoutSceneText } from './layoutSceneText.ts';
import { measureShapeText } from './measureText.ts';
import { paragraphRaster } from './paragraphRaster.ts';
import { plainLines } from './plainText.ts';
import { setParagraph } from './setParagraph.ts';

const engine = engineWith();
/** A pixel to the point. */
const SCALE = 1 / 12_700;
const points = (count: number) => count * 12_700;
const run = (t: string, sz = 2000): SceneRun => ({ t, sz });
const shape = (texts: string[], more: Partial<SceneShape> = {}): SceneShape => ({
  id: 1,
  x: 0,
  y: 0,
  w: points(300),
  h: points(200),
  ins: [0, 0, 0, 0],
  paras: texts.map((text) => [run(text)]),
  ...more,
});
const layOut = (...shapes: SceneShape[]) => layoutSceneText({ shapes }, 960, 540, SCALE, engine);

it('keeps the room of what stands empty above the first words', () => {
  const below = layOut(shape(['', '', 'Words'], { spb: [900, 900, 0] }));
  expect(below.map(({ y }) => y)).toEqual([9, 44, 70]);
  expect(layOut(shape(['', ''])).map(({ h }) => h)).toEqual([26, 26]);
});

it('begins lines from right to left at their right end, also with a word that runs the other way', () => {
  const [laid] = layOut(shape(['Words'], { rtl: [1], pa: [2], lk: [1], bul: ['•'] }));
  const { start = 0 } = laid ? (paragraphRaster(engine, laid) ?? {}) : {};
  expect(start).toBeCloseTo(laid?.layoutW ?? 0, 0);
});

it('stands text at the edge that its shape names, in the room that its form leaves', () => {
  const [top, middle, bottom] = (['top', 'middle', 'bottom'] as const).map((anchor) => {
    const [laid] = layOut(shape(['Words'], { anchor, geom: 'ellipse' }));
    return laid ?? expect.unreachable();
  });
  expect(top?.area).toMatchObject({ x: expect.closeTo(43.93), w: expect.closeTo(212.13) });
  const free = (top?.area.h ?? 0) - (top?.h ?? 0);
  expect([middle?.y, bottom?.y]).toEqual(
    [1, 2].map((halves) => (top?.y ?? 0) + (free * halves) / 2),
  );
});

it('lets text that is too high reach out on both sides of its middle, as its file has it', () => {
  const lines = ['One', 'Two', 'Three'];
  const high = { h: points(40), anchor: 'middle' } satisfies Partial<SceneShape>;
  const [first] = layOut(shape(lines, high));
  expect(first?.y).toBeCloseTo((40 - 3 * 24) / 2);
  // A scale that the file names was measured by whoever wrote it.
  expect(layOut(shape(lines, { ...high, fscale: 90_000 }))[0]?.fontScale).toBe(0.9);
});

it('makes each line as high as its largest letters ask for, whatever their font', () => {
  const mixed = { paras: [[run('Large\v', 4000), run('small')]] };
  expect(layOut(shape([], mixed))[0]?.h).toBeCloseTo(1.2 * 60);
  expect(layOut(shape([], { ...mixed, lsp: [150_000] }))[0]?.h).toBeCloseTo(1.8 * 60);
  // Points, whatever the letters.
  expect(layOut(shape([], { ...mixed, lsp: [-3000] }))[0]?.h).toBeCloseTo(60);
});

it('places lines that do not end at the edge as a whole', () => {
  const alone = { wrap: 0, pa: [1] } satisfies Partial<SceneShape>;
  const [laid] = layOut(shape(['Some words that take much more room than there is'], alone));
  const { w } = measureShapeText(
    shape(['Some words that take much more room than there is'], alone),
    { x: 0, y: 0, w: 300, h: 200 },
    SCALE,
    engine,
    1,
    0,
  );
  expect(laid?.w).toBe(Math.ceil(w) + 2);
  expect((laid?.x ?? 0) + (laid?.w ?? 0) / 2).toBeCloseTo(150);
  expect(laid?.w).toBeGreaterThan(300);
});

it('aligns the lines of such a paragraph with each other', () => {
  const [laid] = layOut(shape(['A long first line\vshort'], { wrap: 0, pa: [1] }));
  setParagraph(engine, laid ?? expect.unreachable());
  expect(engine.caret(0)[0]).toBeLessThan(2);
  expect(engine.caret(18)[0]).toBeGreaterThan(30);
  expect(engine.lineCount()).toBe(2);
});

it('counts the runs of pictures, and lets shapes without a place follow', () => {
  const picture = shape(['a', 'b'], { img: 'photo' });
  const { x: _x, y: _y, ...flowing } = shape(['One', 'Two']);
  const laid = layOut(picture, flowing, flowing);
  expect(laid.map(({ shape, para, runOffset }) => [shape, para, runOffset])).toEqual([
    [1, 0, 2],
    [1, 1, 3],
    [2, 0, 4],
    [2, 1, 5],
  ]);
  const [first, second, third] = laid;
  expect(first).toMatchObject({ x: 0.06 * 960, y: expect.closeTo(0.06 * 540) });
  expect(third?.y).toBeCloseTo((second?.y ?? 0) + (second?.h ?? 0) + 0.02 * 540);
});

it('turns the room of text that stands on end', () => {
  const [laid] = layOut(
    shape(['Words'], { vert: 90, rot: 10 * 60_000, ins: [points(10), 0, 0, 0] }),
  );
  expect(laid).toMatchObject({ turn: 100, area: { x: 50, y: -50, w: 200, h: 290 } });
});

it('makes text smaller that is higher than its shape, down to what can be read', () => {
  const long = shape([`${'Many words '.repeat(30)}`], { fscale: 100_000 });
  const shrunk = shrinkOnOverflow(long, 960, 540, SCALE, engine);
  expect(shrunk?.frac).toBeLessThan(1);
  const box = { x: 0, y: 0, w: 300, h: 200 };
  const { frac = 1, lnred = 0 } = shrunk ?? {};
  expect(measureShapeText(long, box, SCALE, engine, frac, lnred).h).toBeLessThanOrEqual(200);
  expect(layOut(long)[0]?.fontScale).toBe(frac);
  expect(shrinkOnOverflow(shape(['Few']), 960, 540, SCALE, engine)).toBeUndefined();
  const endless = shape([`${'Many words '.repeat(900)}`]);
  expect(shrinkOnOverflow(endless, 960, 540, SCALE, engine)?.frac).toBeCloseTo(0.4);
  expect(fitTextScale(endless, box, SCALE, engine, 0.9)).toBeCloseTo(0.3);
  expect(fitTextScale(shape(['Few']), box, SCALE, engine, 0.9)).toBe(0.9);
  // Without a word of the file, text keeps its size.
  expect(layOut(endless)[0]?.fontScale).toBe(1);
});

it('hangs bullets out, and moves the words on where they have no room', () => {
  const list = (ind: number) =>
    layOut(shape(['Words'], { bul: ['10.'], ml: [points(30)], ind: [points(ind)] }))[0] ??
    expect.unreachable();
  expect(paragraphRaster(engine, list(-40))).toMatchObject({ start: 0 });
  const tight = list(-10);
  expect(paragraphRaster(engine, tight)?.start).toBeCloseTo(tight.bulletBack - 10);
});

it('paints a paragraph with room for what reaches out of it, and nothing for blanks', () => {
  const [laid, blank] = layOut(shape(['Words', ' ']));
  const raster = laid && paragraphRaster(engine, laid);
  expect(raster?.pixels).toHaveLength(4 * (raster?.width ?? 0) * (raster?.height ?? 0));
  expect(blank && paragraphRaster(engine, blank)).toBeUndefined();
});

it('sets text that has only moved as it would be set anew', () => {
  const kept = (...shapes: SceneShape[]) => keptText(shapes, 960, 540, SCALE, engine);
  const [first, second, third] = [shape(['One', 'Two']), shape(['Three']), shape(['Four'])];
  kept(first, second, third);
  const now = [
    shape(['New']),
    { ...first, x: points(50), y: points(20) },
    { ...second, w: points(20) },
    third,
  ];
  expect(kept(...now)).toEqual(layOut(...now));
});

it('breaks lines without an engine too', () => {
  const lines = plainLines([run('One two '), run('three\vfour')], 8, (text) => text.length);
  expect(lines.map((line) => line.map(({ text }) => text).join(''))).toEqual([
    'One two ',
    'three',
    'four',
  ]);
});
