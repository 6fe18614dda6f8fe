import { expect, it } from 'vitest';
import type { DvgShape } from '../scene/shapes.ts';
import { takeEngineShape, toEngineScene } from './engineScene.ts';

const plain = { fill: '#ff0000', stroke: 'none', strokeWidth: 0 };
const own = { rotation: 30, opacity: 0.5, name: 'Logo', groups: ['g'], hidden: false };
const box = { x: 0, y: 0, w: 10, h: 10 };
const picture: DvgShape = {
  kind: 'image',
  id: 'i',
  href: 'data:image/png;base64,',
  ...plain,
  ...own,
  ...box,
  crop: { x: 0.5, y: 0, w: 0.5, h: 1 },
};
const words = { x: 0, y: 0, text: 'One', fontSize: 20, fontFamily: '' };
const text: DvgShape = { kind: 'text', id: 't', ...words, ...plain, ...own, letterSpacing: 2 };
const line: DvgShape = { kind: 'line', id: 'l', x1: 0, y1: 0, x2: 9, y2: 9, ...plain, ...own };

it('hands over what an engine may change', () => {
  const { shapes } = toEngineScene([picture, text, line], new Set(['none']));
  const look = { fill: '#ff0000', bold: false, italic: false, align: '', wrapWidth: 0, spans: [] };
  expect(shapes).toEqual([
    { kind: 'image', id: 'i', href: 'data:image/png;base64,', ...box, erase: [] },
    { kind: 'text', id: 't', ...words, ...look },
    line,
  ]);
  expect(toEngineScene([picture, text], new Set(['i'])).shapes).toHaveLength(1);
});

it('takes back only that', () => {
  const cases: [own: DvgShape, back: DvgShape, taken: object][] = [
    [picture, { ...picture, w: 20, name: 'Old', rotation: 0, crop: undefined }, { w: 20 }],
    [text, { ...text, text: 'Two', spans: [], letterSpacing: 0 }, { text: 'Two' }],
    [line, { ...line, x2: 20 }, { x2: 20 }],
  ];
  for (const [own, back, taken] of cases) {
    expect(takeEngineShape(own, back)).toEqual({ ...own, ...taken });
  }
  expect(takeEngineShape(text, { ...text, name: 'Old' }), 'when nothing has changed').toBe(text);
  expect(takeEngineShape(text, { ...picture, id: 't' }), 'of another kind').toBe(text);
});
