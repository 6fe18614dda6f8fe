import { expect, it } from 'vitest';
import { openLayoutEngine } from '../../text/engineInNode.ts';
import { draw, elementsIn } from '../draw/drawn.ts';
import { drawText } from '../draw/drawText.ts';
import { drawingInNode } from '../export/exportsInNode.ts';
import { fontFileInNode } from '../fonts/fontsInNode.ts';
import type { TextShape } from '../scene/shapes.ts';
import { LaidLetters } from './laidLetters.ts';

const layout = new (openLayoutEngine())();
for (const weight of [500, 700]) {
  const file = fontFileInNode({ family: 'Inter', weight, italic: false });
  if (file) layout.addFontNamed('Inter', file);
}
const letters = new LaidLetters(layout, { linesOf: drawingInNode([]).layout });
const text: TextShape = {
  id: 't',
  kind: 'text',
  x: 100,
  y: 200,
  text: 'Ein unübersehbares Wort',
  fontSize: 20,
  fontFamily: 'Inter',
  fill: '#000000',
  stroke: 'none',
  strokeWidth: 0,
};
const everything = { x: -1e4, y: -1e4, w: 2e4, h: 2e4 };

it('puts letters where the drawing has them', () => {
  const wrapped = { ...text, wrapWidth: 100, align: 'center' };
  // Its second word is wider than the lines may be, and is not cut.
  const [first, second, third] = [0, 4, 20].map((byte) => letters.caret(wrapped, byte));
  expect([first?.y, second?.y, third?.y]).toEqual([182, 206, 230]);
  expect(second?.x).toBeLessThan(100);
  expect(letters.bounds(wrapped)).toEqual({ x: 100, y: 182, w: 100, h: 72 });
  expect(letters.hit(wrapped, { x: 1000, y: 210 })).toBe(19);
  expect(letters.boxes(wrapped, 0, 24)).toHaveLength(3);
  expect(letters.caret({ ...text, text: '' }, 0)).toEqual({ x: 100, y: 182, w: 0, h: 24 });
});

it('makes lines as high as their largest letters', () => {
  const spans = [
    { start: 0, end: 2, fontSize: 30 },
    { start: 7, end: 9, fontSize: 40 },
    { start: 11, end: 12, fontSize: 10 },
  ];
  const titled = { ...text, text: 'Été\nzwei\ndrei\n', spans };
  const carets = [0, 6, 11, 16].map((byte) => letters.caret(titled, byte));
  // The first line stands where the text does, however large its letters are.
  expect(carets.map(({ y, h }) => [y, h])).toEqual([
    [173, 36],
    [209, 48],
    [257, 24],
    [281, 24],
  ]);
  const [drawn] = drawText(titled, drawingInNode([]));
  expect(elementsIn(drawn ?? draw('g', {})).map(({ attributes }) => attributes['dy'])).toEqual([
    '0',
    '45',
    '30',
    '24',
  ]);
});

it('shows white letters on a light ground of their own dark', () => {
  const spans = [{ start: 0, end: 3, bg: '#f3f4f6' }];
  const white = letters.paint({ ...text, fill: 'white', text: 'Ein', spans }, 1, everything);
  const [red = 255] =
    white?.pixels.filter((_value, at, all) => at % 4 === 0 && all[at + 3] === 255) ?? [];
  expect(red).toBeLessThan(64);
});

it('paints what can be seen of them, as large as it is shown', () => {
  const whole = letters.paint(text, 2, everything);
  const { w } = letters.bounds(text);
  expect(whole?.width).toBeGreaterThan(2 * w);
  expect(whole?.pixels.some((value) => value > 0)).toBe(true);
  const part = letters.paint(text, 2, { x: 100, y: 0, w: 10, h: 500 });
  expect(part?.width).toBe(20);
  expect(letters.paint(text, 2, { x: 0, y: 0, w: 10, h: 10 })).toBeUndefined();
});
