import { expect, it } from 'vitest';
import { parsePathData } from '../paths/pathData.ts';
import type { DvgShape, PathShape } from '../scene/shapes.ts';
import { areaOf } from './areas.ts';
import { booleanShape, type BooleanOperation } from './booleans.ts';
import { offsetRing, offsetShape } from './offsetShape.ts';
import { outlineStroke } from './outlineStroke.ts';
import { signedArea } from './rings.ts';

const look = { fill: '#336699', stroke: 'none', strokeWidth: 0 };
const rect = (x: number, y: number, w: number, h: number, more = {}): DvgShape => ({
  ...look,
  id: `r${x}`,
  kind: 'rect',
  x,
  y,
  w,
  h,
  ...more,
});
const path = (d: string, more: Partial<PathShape> = {}): PathShape => ({
  ...look,
  id: d,
  kind: 'path',
  d,
  bbox: { x: 0, y: 0, w: 100, h: 100 },
  tx: 0,
  ty: 0,
  sx: 1,
  sy: 1,
  ...more,
});

/** How much is filled: rings that run the other way are holes. */
const covered = (shape: DvgShape | null) =>
  shape
    ? areaOf(shape)
        .flat()
        .reduce((all, ring) => all + signedArea(ring) / 2, 0)
    : 0;

function join(operation: BooleanOperation, ...shapes: (DvgShape | null)[]) {
  return booleanShape(
    shapes.filter((shape) => shape !== null),
    operation,
    'new',
  );
}

it('keeps islands and holes through one operation after the other', () => {
  // A square with a hole, an island in the hole, and another square far away.
  const islands = path('M0 0H100V100H0Z M20 20V80H80V20Z M40 40H60V60H40Z M200 0H220V20H200Z');
  const all = 10_000 - 3600 + 400 + 400;
  expect(Math.abs(covered(islands))).toBeCloseTo(all);
  const joined = join('union', islands, rect(300, 0, 10, 10));
  expect(Math.abs(covered(joined))).toBeCloseTo(all + 100);
  const cut = join('subtract', joined, rect(45, 45, 10, 10));
  expect(Math.abs(covered(cut))).toBeCloseTo(all + 100 - 100);
  const half = join('intersect', cut, rect(0, 0, 50, 100));
  expect(Math.abs(covered(half))).toBeCloseTo(5000 - 30 * 60 + 200 - 50);
  expect(half).toMatchObject({ fillRule: 'evenodd', fill: '#336699' });
});

it.each<[string, DvgShape, number]>([
  ['that overlap the same way', path('M0 0H60V60H0Z M40 0H100V60H40Z'), 6000],
  ['that overlap by turns', path('M0 0H60V60H0Z M40 0H100V60H40Z', { fillRule: 'evenodd' }), 4800],
  ['of a turned shape', rect(0, 0, 100, 20, { rotation: 90 }), 2000],
  ['with round corners', rect(0, 0, 100, 20, { rx: 50 }), 1600 + 100 * Math.PI],
])('sees outlines %s as they are drawn', (_, shape, area) => {
  expect(Math.abs(covered(shape)) / area).toBeCloseTo(1, 2);
});

it('joins what overlaps into one outline, and refuses what leaves nothing', () => {
  const joined = join('union', rect(0, 0, 20, 10), rect(10, 0, 20, 10));
  expect(joined?.bbox).toEqual({ x: 0, y: 0, w: 30, h: 10 });
  expect(parsePathData(joined?.d ?? '')).toHaveLength(1);
  expect(join('intersect', rect(0, 0, 10, 10), rect(50, 0, 10, 10))).toBeNull();
  expect(
    join('union', rect(0, 0, 10, 10), {
      ...look,
      id: 'l',
      kind: 'line',
      x1: 0,
      y1: 0,
      x2: 9,
      y2: 9,
    }),
  ).toBeNull();
});

const line = { stroke: '#ff0000', strokeWidth: 10 };
it.each<[string, DvgShape, number, object]>([
  ['of a rectangle', rect(0, 0, 100, 50, line), 110 * 60 - 90 * 40, { w: 110, h: 60 }],
  ['within', rect(0, 0, 100, 50, { ...line, strokeAlign: 'inside' }), 5000 - 80 * 30, { w: 100 }],
  ['thicker than its shape', rect(0, 0, 100, 50, { ...line, strokeWidth: 60 }), 160 * 110, {}],
  ['that is open', path('M0 0H100V100', line), 105 * 10 + 95 * 10, { x: 0, w: 105 }],
])('makes an area of the line %s', (_, shape, area, bbox) => {
  const outline = outlineStroke(shape, shape.strokeWidth, 'new');
  expect(outline).toMatchObject({ fill: '#ff0000', stroke: 'none', bbox });
  expect(Math.abs(covered(outline))).toBeCloseTo(area);
});

it('grows on every side, and makes holes smaller by it', () => {
  const frame = path('M0 0H100V100H0Z M20 20H80V80H20Z', { fillRule: 'evenodd' });
  expect(Math.abs(covered(offsetShape(frame, 5, 'new')))).toBeCloseTo(110 ** 2 - 50 ** 2);
  // Whichever way the corners follow each other.
  for (const ring of [
    [
      [0, 0],
      [0, 10],
      [10, 10],
    ],
    [
      [10, 10],
      [0, 10],
      [0, 0],
    ],
  ] as [number, number][][]) {
    expect(Math.abs(signedArea(offsetRing(ring, 1)))).toBeGreaterThan(100);
  }
  expect(outlineStroke(rect(0, 0, 10, 10), 10, 'new')).toBeNull();
});
