import { beforeAll, expect, it, vi } from 'vitest';
import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { SceneShape, SlideScene } from '../scene.ts';
import { SlidePictures } from '../snapshot/slidePictures.ts';
import { HIDDEN, SHOWN } from '../steps/stepEffect.ts';
import type { SceneImages } from './canvas.ts';
import { CHARTS_SLIDE, FORMS_SLIDE, SLIDE, TEXT_SLIDE } from './samples/sampleScenes.ts';
import type { EffectSource } from './shapeEffects.ts';
import {
  decodeMediaImages,
  loadFallbackFont,
  loadLayoutEngine,
  renderSlideScene,
} from './slideCanvasRenderer.ts';

const [WIDTH, HEIGHT] = [640, 360];
const scale = WIDTH / SLIDE.cx;
let engine: LayoutEngine;
let images: Map<string, ImageBitmap>;

beforeAll(async () => {
  globalThis.__DV_FONT_BASE = '/slides';
  engine = new (await loadLayoutEngine()).LayoutEngine();
  expect(await loadFallbackFont(engine)).toBe(4);
  const photo = new OffscreenCanvas(300, 200);
  const context = photo.getContext('2d');
  if (context) context.fillStyle = '#00ff00';
  context?.fillRect(0, 0, 300, 200);
  const file = new Uint8Array(await (await photo.convertToBlob()).arrayBuffer());
  images = await decodeMediaImages(
    new Map([
      ['photo', file],
      ['broken', file.subarray(9)],
    ]),
    120,
  );
});

interface Drawn {
  effects?: EffectSource;
  layout?: LayoutEngine | null;
  images?: SceneImages;
}

/** Draws a slide, and counts the pixels of a part of it that are not white. */
function drawn(
  scene: SlideScene | null,
  { effects, layout = engine, images: known = images }: Drawn = {},
) {
  const context = new OffscreenCanvas(WIDTH, HEIGHT).getContext('2d');
  if (!context) return expect.unreachable();
  renderSlideScene(context, scene, WIDTH, HEIGHT, scale, layout, known, effects);
  return {
    at: (x: number, y: number) => [...context.getImageData(x, y, 1, 1).data],
    inked(x = 0, y = 0, w = WIDTH, h = HEIGHT) {
      const { data } = context.getImageData(x, y, w, h);
      let count = 0;
      for (let at = 0; at < data.length; at += 4) if ((data[at] ?? 0) < 200) count += 1;
      return count;
    },
  };
}

/** 100 by 50 pixels, from the left edge. */
const shape = (id: number, more: Partial<SceneShape> = {}): SceneShape => ({
  id,
  x: 0,
  y: (id * 60) / scale,
  w: 100 / scale,
  h: 50 / scale,
  ...more,
});
const words = { paras: [[{ t: 'One', sz: 1800 }], [{ t: 'Two', sz: 1800 }]] };

it('draws every form, text and chart, and the same words without an engine', () => {
  for (const scene of [TEXT_SLIDE, FORMS_SLIDE, CHARTS_SLIDE]) {
    const whole = drawn(scene);
    for (const { x = 0, y = 0, w = 0, h = 0, id } of scene.shapes) {
      const box = [x, y, w, h].map((length) => Math.round(length * scale));
      const inked = whole.inked(box[0], box[1], Math.max(1, box[2] ?? 1), Math.max(1, box[3] ?? 1));
      expect(inked, `shape ${id}`).toBeGreaterThan(0);
    }
  }
  const set = drawn(TEXT_SLIDE).inked();
  const plain = drawn(TEXT_SLIDE, { layout: null }).inked();
  expect(plain / set).toBeGreaterThan(0.8);
  expect(drawn(null).inked()).toBe(0);
});

it('leaves out hidden shapes, tables and groups', () => {
  const fill: SceneShape['fill'] = [0, 0, 0];
  const shapes = [
    shape(1, { fill }),
    shape(0, { fill, y: 0, cell: { table: 7, row: 0, column: 0, rows: 1, columns: 1 } }),
    shape(2, { fill, groups: [8, 9] }),
    shape(3, { fill, ...words }),
  ];
  const count = (...hidden_ids: number[]) =>
    Math.round(drawn({ shapes, hidden_ids }).inked() / 5000);
  expect([count(), count(1), count(1, 7), count(1, 7, 8), count(1, 7, 8, 3)]).toEqual([
    4, 3, 2, 1, 0,
  ]);
});

it('asks for the effect of a paragraph first, then for that of its shape, table or group', () => {
  const shapes = [shape(1, { ...words, groups: [9] })];
  const inked = (looks: Record<string, typeof SHOWN>) => {
    const slide = drawn({ shapes }, { effects: (id) => looks[id] });
    return [slide.inked(0, 60, 100, 14) > 0, slide.inked(0, 79, 100, 14) > 0];
  };
  expect(inked({})).toEqual([true, true]);
  expect(inked({ '1:0': HIDDEN })).toEqual([false, true]);
  expect(inked({ 1: HIDDEN, '1:1': SHOWN })).toEqual([false, true]);
  expect(inked({ 9: HIDDEN })).toEqual([false, false]);
  const plain = drawn(
    { shapes },
    { layout: null, effects: (id) => (id === '1:0' ? HIDDEN : null) },
  );
  expect([plain.inked(0, 60, 100, 14), plain.inked() > 0]).toEqual([0, true]);
});

it('moves and scales what an effect names about the middle of the whole', () => {
  const fill: SceneShape['fill'] = [0, 0, 0];
  const pair = [shape(0, { fill, groups: [9] }), shape(2, { fill, groups: [9] })];
  const effects: EffectSource = (id) => (id === 9 ? { ...SHOWN, sx: 0.5, sy: 0.5, dx: 100 } : null);
  const slide = drawn({ shapes: pair }, { effects });
  // The group is 100 by 170 pixels; a slide of this width moves it by 50.
  expect(slide.inked(75, 43, 50, 25)).toBe(1250);
  expect(slide.inked()).toBeLessThan(2700);
});

it('sets the text of a slide once for all frames', () => {
  const paint = vi.spyOn(engine, 'paintInto');
  const shapes = [shape(1, words)];
  for (const op of [0.2, 0.6, 1]) drawn({ shapes }, { effects: () => ({ ...SHOWN, op }) });
  expect(paint).toHaveBeenCalledTimes(2);
});

it('keeps pictures no wider than they are shown, and leaves broken ones out', () => {
  expect(images.has('broken')).toBe(false);
  expect([images.get('photo')?.width, images.get('photo')?.height]).toEqual([120, 80]);
  const slide = drawn({ shapes: [shape(1, { img: 'photo' }), shape(2, { img: 'broken' })] });
  expect(slide.at(50, 80)).toEqual([0, 255, 0, 255]);
  expect(slide.at(50, 140)).toEqual([255, 255, 255, 255]);
});

it('keeps the room of a picture that nobody can draw, and names it', async () => {
  const shapes = [shape(1, { img: 'scan.tif', name: 'Scan' }), shape(2, { img: 'to come' })];
  const pictures = new SlidePictures(new Map([['scan.tif', Uint8Array.of(0x49, 0x49, 42, 0)]]));
  const coming = pictures.show([{ shapes: shapes.slice(0, 1) }], { width: WIDTH, scale }, () => {});
  const seen = () => {
    const slide = drawn({ shapes }, { images: pictures.images });
    return [slide.inked(0, 60, 100, 50) > 0, slide.inked(0, 120, 100, 50) > 0];
  };
  expect(seen()).toEqual([false, false]);
  await coming;
  expect(seen()).toEqual([true, false]);
});

it('draws pictures that browsers draw only by their own elements, or not at all', async () => {
  const svg = (size: string) =>
    `<svg xmlns="http://www.w3.org/2000/svg" ${size}><path fill="red" d="M0 0h4v2H0z"/><foreignObject/></svg>`;
  // An area of 40 by 20 units, and a red rectangle over all of it.
  const records = [
    [5, 0x20b, 0, 0],
    [5, 0x20c, 20, 40],
    [7, 0x2fc, 0, 0xff, 0, 0],
    [4, 0x12d, 0],
    [7, 0x41b, 20, 40, 0, 0],
    [3, 0],
  ].flatMap(([size = 0, code = 0, ...values]) => [size, 0, code, ...values]);
  const placed = [0xcdd7, 0x9ac6, 0, 0, 0, 40, 20, 96, 0, 0];
  placed.push(placed.reduce((sum, value) => sum ^ value, 0));
  const wmf = [...placed, 1, 9, 0x300, 9 + records.length, 0, 1, 7, 0, 0, ...records];
  const drawings = await decodeMediaImages(
    new Map([
      ['svg', new TextEncoder().encode(svg('viewBox="0 0 4 2"'))],
      [
        'sized svg',
        new TextEncoder().encode(`\uFEFF<?xml version="1.0"?>${svg('width="4" height="2"')}`),
      ],
      ['wmf', new Uint8Array(Uint16Array.from(wmf).buffer)],
      ['broken wmf', new Uint8Array(Uint16Array.from(wmf.slice(0, 12)).buffer)],
    ]),
    100,
  );
  const found = [...drawings].map(([name, image]) => {
    const context = new OffscreenCanvas(100, 50).getContext('2d');
    context?.drawImage(image, 0, 0);
    return [name, image.width, image.height, ...(context?.getImageData(50, 25, 1, 1).data ?? [])];
  });
  expect(found).toEqual([
    ['svg', 100, 50, 255, 0, 0, 255],
    ['sized svg', 100, 50, 255, 0, 0, 255],
    ['wmf', 100, 50, 255, 0, 0, 255],
  ]);
});
