import { beforeAll, expect, it, vi } from 'vitest';
import { drawnText } from '../draw/drawn.ts';
import { drawBoard } from '../export/drawBoard.ts';
import { boardFontCss, DISPLAY_FAMILY, fontStack } from '../fonts/boardFonts.ts';
import { fontStyleFor } from '../fonts/embedFonts.ts';
import { createFaceCache } from '../fonts/faceCache.ts';
import { fetchFontData } from '../fonts/fontsInPage.ts';
import { collectFontUsage } from '../fonts/fontUsage.ts';
import type { DvgShape, Point, TextShape } from '../scene/shapes.ts';
import { translateShape } from '../shapes/place.ts';
import { layoutBoardText } from '../text/layoutBoardText.ts';
import { openCanvas } from './openCanvas.ts';
import { difference } from './samples/difference.ts';

const [width, height] = [800, 500];
const look = { fill: '#1c1917', stroke: 'none', strokeWidth: 0 };
const box: DvgShape = { kind: 'rect', id: 'box', x: 600, y: 380, w: 100, h: 60, ...look };
const text = (id: string, x: number, y: number, more: Partial<TextShape>): TextShape => ({
  kind: 'text',
  id,
  x,
  y,
  text: 'Ein Wort',
  fontSize: 24,
  fontFamily: 'Inter',
  ...look,
  ...more,
});
const long = 'Über den Dächern der Stadt weht ein kühler Wind, und niemand hört ihn.';
const arc = { d: 'M0 60C60 -20 180 -20 260 60', bbox: { x: 0, y: 0, w: 260, h: 60 } };
const path: DvgShape = {
  kind: 'path',
  id: 'arc',
  ...arc,
  sx: 1,
  sy: 1,
  tx: 500,
  ty: 20,
  ...look,
  fill: 'none',
};
const checks = document.createElement('canvas');
[checks.width, checks.height] = [2, 1];
checks.getContext('2d')?.fillRect(1, 0, 1, 1);
const picture = { embed: checks.toDataURL(), embedWidth: 90, embedHeight: 40 };
const shapes: DvgShape[] = [
  text('pictures', 420, 300, {
    text: 'Ein \ufffc\ufffc, zwei\nund noch ein Bild \ufffc',
    wrapWidth: 340,
    align: 'right',
    spans: [
      { start: 4, end: 10, ...picture },
      { start: 35, end: 38, ...picture },
    ],
  }),
  text('plain', 20, 40, { text: long.slice(0, 30), fontFamily: '' }),
  text('wrapped', 20, 90, {
    text: long,
    wrapWidth: 300,
    spans: [{ start: 34, end: 40, fontSize: 40, bg: '#ffee88' }],
  }),
  text('centred', 20, 260, {
    text: long,
    wrapWidth: 260,
    align: 'center',
    italic: true,
    lineHeight: 1.5,
  }),
  text('runs', 360, 160, {
    text: 'Größer, fett, rot',
    spans: [
      { start: 0, end: 8, fontSize: 36 },
      { start: 10, end: 14, bold: true },
      { start: 16, end: 19, color: '#d00', href: 'https://example.org' },
    ],
  }),
  text('turned', 400, 260, { rotation: 30, fontFamily: 'Playfair Display', letterSpacing: 3 }),
  path,
  text('along', 0, 0, { text: 'Die Schrift folgt dem Weg', pathId: 'arc', fontSize: 18 }),
  {
    kind: 'table',
    id: 'table',
    x: 360,
    y: 360,
    cols: [100, 100],
    rows: [36, 36],
    fill: '#fff',
    stroke: '#888',
    strokeWidth: 1,
    cells: [[{ text: 'Wer' }, { text: 'Was', bg: '#ffee88' }], [{ text: 'Ada', align: 'right' }]],
  },
  box,
];

const { faceOf } = createFaceCache();
const drawing = {
  layout: (text: TextShape) => layoutBoardText(text, DISPLAY_FAMILY, faceOf),
  pathOf: (id: string) => (path.id === id && path.kind === 'path' ? path : undefined),
  displayFont: fontStack(DISPLAY_FAMILY),
};

const written: DvgShape[] = [];
async function open(shown = shapes) {
  const canvas = document.createElement('canvas');
  const make = (from: Point, to: Point): DvgShape => ({
    kind: 'rect',
    id: 'new',
    ...from,
    w: to.x - from.x,
    h: to.y - from.y,
    ...look,
  });
  const onwrite = (record: DvgShape) => void written.push(record);
  const opened = await openCanvas(canvas, { drawing, shapes: shown, make, onwrite });
  opened.engine.resize({ width, height, ratio: 1 });
  opened.engine.show(shown, [{ x: 0, y: 0, w: width, h: height }]);
  return { ...opened, canvas };
}

beforeAll(async () => {
  globalThis.__DV_FONT_BASE = '/slides';
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(boardFontCss('/slides/fonts'));
  document.adoptedStyleSheets.push(sheet);
  // Lines are known once the widths of their letters are there.
  const isReady = () =>
    shapes.every((one) => one.kind !== 'text' || drawing.layout(one).state !== 'pending');
  await vi.waitUntil(isReady);
});

it('shows texts and tables as a picture of the drawing does', async () => {
  const drawn = drawBoard(shapes, { x: 0, y: 0, w: width, h: height }, drawing);
  const css = await fontStyleFor(collectFontUsage(drawn), fetchFontData);
  const svg = drawnText(drawn).replace('>', `><style>${css}</style>`);
  const image = new Image();
  image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  await image.decode();
  const expected = document.createElement('canvas');
  [expected.width, expected.height] = [width, height];
  expected.getContext('2d')?.drawImage(image, 0, 0);

  const { engine, canvas } = await open();
  // The pictures among its letters take a moment.
  await vi.waitFor(() => {
    engine.render();
    expect(difference(canvas, expected)).toBeLessThan(0.012);
  });
});

it('draws what has changed, and nothing at rest', async () => {
  const { engine } = await open();
  const drawn = () => {
    const before = engine.drawn;
    engine.render();
    return engine.drawn - before;
  };
  expect(drawn()).toBe(1);
  expect(drawn()).toBe(0);
  engine.panBy(10, 0);
  expect(drawn(), 'moved along').toBe(1);
  await vi.waitFor(() => expect(drawn(), 'sharp again').toBe(1));
  engine.setSelected('plain');
  engine.setSelected('plain');
  expect(drawn()).toBe(1);
  expect(drawn()).toBe(0);
});

it('carries out what the pointer does, at every zoom', async () => {
  const { engine } = await open();
  engine.setView({ x: 100, y: 50, zoom: 2 });
  const at = (x: number, y: number) => [100 + 2 * x, 50 + 2 * y] as const;
  expect(engine.hitTestId(...at(650, 400))).toBe('box');
  expect(engine.hitTestId(...at(630, 45)), 'beside a line that is not filled').toBeNull();
  expect(engine.beginDrag(...at(650, 400)), 'with nothing chosen').toBe(false);

  engine.setSelected('box');
  expect(engine.beginDrag(...at(650, 400))).toBe(true);
  engine.dragTo(...at(660, 395));
  engine.render();
  expect(engine.endDrag()).toEqual({ ids: ['box'], dx: 10, dy: -5 });
  expect(engine.endDrag()).toBeNull();

  engine.show(
    shapes.map((one) => (one === box ? { ...translateShape(box, 10, -5), rotation: 90 } : one)),
  );
  // Turned, its right side looks down.
  const handle = engine.handleAt(...at(660, 455), 6) ?? '';
  expect([handle, engine.cursorForHandle(handle)]).toEqual(['e', 's-resize']);
  expect(engine.beginResize(handle)).toBe(true);
  engine.resizeTo(...at(660, 475));
  expect(engine.endResize()).toMatchObject({ w: 120, h: 60 });

  engine.beginCreate(...at(10, 300));
  engine.extendCreate(...at(50, 340));
  expect(engine.endCreate()).toMatchObject({ id: 'new', x: 10, y: 300, w: 40, h: 40 });
  engine.beginCreate(...at(10, 300));
  expect(engine.endCreate(), 'a click alone').toBeNull();

  engine.beginMarquee(...at(350, 350));
  engine.extendMarquee(...at(800, 500));
  engine.endMarquee();
  expect(engine.selectedIds()).toEqual(['table', 'box']);
});

it('writes in cells, whose rows grow, and tells of it at once', async () => {
  const { engine } = await open();
  const [row = 0, column = 0] = engine.cellAt('table', 380, 410);
  expect([row, column]).toEqual([1, 0]);
  expect(engine.enterCellEdit('table', row, column)).toBe(true);
  engine.editorSetSelection(3, 3);
  engine.editorInsert(' & Böb\nund ich');
  expect(written.at(-1)).toMatchObject({
    rows: [36, expect.closeTo(54.4)],
    cells: [
      [{ text: 'Wer' }, {}],
      [{ text: 'Ada & Böb\nund ich', align: 'right' }, { text: '' }],
    ],
  });
  const [x = 0, y = 0] = engine.editorCaretRect();
  expect(x).toBeCloseTo(452, 0);
  expect(y).toBeGreaterThan(420);
  engine.setCellAttr('table', 0, 0, 'bold', 'true');
  engine.setCellAttr('table', 0, 1, 'bg', '');
  expect(engine.exitEdit()).toMatchObject({
    cells: [
      [{ text: 'Wer', spans: [{ start: 0, end: 3, bold: true }] }, { text: 'Was' }],
      [{}, {}],
    ],
  });
  expect(engine.editingShapeId()).toBeNull();
});
