import { expect, it } from 'vitest';
import { drawnText } from '../draw/drawn.ts';
import { drawBoard } from '../export/drawBoard.ts';
import { paintShape, type ShapePainter } from './paintShape.ts';
import { difference } from './samples/difference.ts';
import { everyLook } from './samples/everyLook.ts';

const [width, height] = [800, 600];
const drawing = {
  layout: () => ({ lines: [], starts: [], state: 'plain' as const }),
  pathOf: () => undefined,
};

function canvas() {
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('There is no canvas.');
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, width, height);
  return context;
}

async function load(href: string) {
  const image = new Image();
  image.src = href;
  await image.decode();
  return image;
}

it('shows every look as a picture of the drawing does', async () => {
  const checks = document.createElement('canvas');
  const [context] = [checks.getContext('2d')];
  [checks.width, checks.height] = [80, 80];
  for (const [at, colour] of ['#c00', '#0a0', '#00c', '#cc0'].entries()) {
    if (context) context.fillStyle = colour;
    context?.fillRect((at % 2) * 40, Math.floor(at / 2) * 40, 40, 40);
  }
  const href = checks.toDataURL();
  const shapes = everyLook(href);
  const svg = drawnText(drawBoard(shapes, { x: 0, y: 0, w: width, h: height }, drawing));
  const expected = canvas();
  expected.drawImage(await load(`data:image/svg+xml,${encodeURIComponent(svg)}`), 0, 0);

  const picture = await load(href);
  const painter: ShapePainter = { picture: () => picture, text: () => undefined };
  const painted = canvas();
  for (const shape of shapes) paintShape(painted, shape, drawing, painter);
  expect(difference(canvas().canvas, expected.canvas)).toBeGreaterThan(0.15);
  expect(difference(painted.canvas, expected.canvas)).toBeLessThan(0.002);
});
