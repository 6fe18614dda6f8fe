import { expect, it } from 'vitest';
import type { DvgShape } from '../scene/shapes.ts';
import { importDrawing } from './importDrawing.ts';
import { importedStyle, ROOT_STYLE } from './importedStyle.ts';
import { importPolyline } from './importSvgElement.ts';
import { IDENTITY, mapPoint, parseSvgTransform } from './matrix.ts';
import type { SvgNode } from './svgNode.ts';

const node = (name: string, attributes = {}, ...children: SvgNode[]): SvgNode => ({
  name,
  attributes,
  children,
});

/** At twice its size. */
function read(...children: SvgNode[]): DvgShape[] {
  let count = 0;
  const root = node('svg', { viewBox: '0 0 100 100' }, ...children);
  return importDrawing(root, { x: 0, y: 0, w: 200, h: 200 }, () => `s${(count += 1)}`);
}

it.each([
  ['', 5, 6],
  ['translate(10 20) scale(2)', 20, 32],
  ['rotate(90)', -6, 5],
  ['matrix(1 0 0 1 3)', 5, 6],
  ['skewX(20) translate(1)', 6, 6],
])('reads the transform "%s"', (text, x, y) => {
  const at = mapPoint(parseSvgTransform(text), { x: 5, y: 6 });
  expect([at.x, at.y]).toEqual([expect.closeTo(x), expect.closeTo(y)]);
});

it('takes a style from classes, then attributes, then the style itself, then from around', () => {
  const classes = new Map([['a', { fill: 'red', stroke: 'blue' }]]);
  const styled = (attributes: object) =>
    importedStyle(node('path', attributes), { ...ROOT_STYLE, strokeWidth: 3 }, classes);
  expect(styled({ class: 'b a' })).toMatchObject({ fill: 'red', stroke: 'blue', strokeWidth: 3 });
  expect(styled({ class: 'a', fill: 'lime' }).fill).toBe('lime');
  expect(styled({ fill: 'lime', style: 'fill: teal' }).fill).toBe('teal');
  expect(styled({ 'stroke-width': 'wide' }).strokeWidth).toBe(3);
});

it('makes lines of points, and none of too few', () => {
  const line = (points: string, isClosed: boolean) =>
    importPolyline(node('polygon', { points }), IDENTITY, ROOT_STYLE, isClosed, 'a')?.points;
  expect(line('0,0 10,0 10,10', true)).toEqual([
    { x: 0, y: 0 },
    { x: 10, y: 0 },
    { x: 10, y: 10 },
    { x: 0, y: 0 },
  ]);
  expect(line('0 0 5', false)).toBeUndefined();
});

it('lays gradients across the box of a shape', () => {
  const stops = [
    node('stop', { offset: '0', 'stop-color': '#000000' }),
    node('stop', { offset: '100%', style: 'stop-color:#ffffff;stop-opacity:0.5' }),
  ];
  const across = { gradientUnits: 'userSpaceOnUse', y1: '0', y2: '0' };
  const [rect] = read(
    node('linearGradient', { id: 'colours' }, ...stops),
    node('linearGradient', { id: 'g', 'xlink:href': '#colours', ...across, x1: '20', x2: '60' }),
    node('rect', { x: '20', y: '0', width: '20', height: '50', fill: 'url(#g)' }),
  );
  // The box ends in the middle of the gradient.
  expect(rect?.gradient).toEqual({
    type: 'linear',
    angle: 0,
    stops: [
      { offset: 0, color: '#000000' },
      { offset: 1, color: 'rgba(128, 128, 128, 0.75)' },
    ],
  });
});

it('does not follow a drawing that repeats itself without end', () => {
  const twice = (id: string, of: string) =>
    node('g', { id }, node('use', { href: of }), node('use', { href: of }));
  expect(read(twice('a', '#b'), twice('b', '#a'))).toEqual([]);
});
