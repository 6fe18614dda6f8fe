import { expect, it } from 'vitest';
import { presetForm } from './presetForm.ts';
import { PRESET_FORMS } from './presetForms.ts';
import { shapeForm } from './shapeForm.ts';

const box = { x: 10, y: 20, w: 200, h: 100 };
const corners = (geom: string, adj: (number | null)[] = []) =>
  shapeForm({ geom, adj }, box).paths.flatMap(({ c }) =>
    c.filter((command) => command.length === 3).map(([, x = 0, y = 0]) => [x, y].map(Math.round)),
  );

it.each<[geom: string, adj: (number | null)[], expected: number[][]]>([
  [
    'triangle',
    [25_000],
    [
      [10, 120],
      [60, 20],
      [210, 120],
    ],
  ],
  [
    'flowChartDecision',
    [],
    [
      [10, 70],
      [110, 20],
      [210, 70],
      [110, 120],
    ],
  ],
  [
    'pentagon',
    [],
    [
      [10, 58],
      [110, 20],
      [210, 58],
      [172, 120],
      [48, 120],
    ],
  ],
  // Beyond the middle, a corner goes no further.
  [
    'parallelogram',
    [900_000],
    [
      [10, 120],
      [210, 20],
      [210, 20],
      [10, 120],
    ],
  ],
  [
    'snip1Rect',
    [null],
    [
      [10, 20],
      [193, 20],
      [210, 37],
      [210, 120],
      [10, 120],
    ],
  ],
  [
    'line',
    [],
    [
      [10, 20],
      [210, 120],
    ],
  ],
  [
    'curvedConnector3',
    [],
    [
      [10, 20],
      [210, 120],
    ],
  ],
  [
    'bentconnector4',
    [25_000],
    [
      [10, 20],
      [60, 20],
      [60, 70],
      [210, 70],
      [210, 120],
    ],
  ],
  [
    'of another program',
    [],
    [
      [10, 20],
      [210, 20],
      [210, 120],
      [10, 120],
    ],
  ],
])('draws %s', (geom, adj, expected) => {
  expect(corners(geom, adj)).toEqual(expected);
});

it('knows every preset form, in boxes without a height too', () => {
  expect(Object.keys(PRESET_FORMS)).toHaveLength(187);
  for (const name of Object.keys(PRESET_FORMS)) {
    for (const h of [100, 0]) {
      const form = presetForm(name, [], { ...box, h });
      const numbers = form?.paths.flatMap(({ c }) => c.flat()) ?? [];
      expect(numbers.length, name).toBeGreaterThan(0);
      expect(numbers.every(Number.isFinite), name).toBe(true);
    }
  }
});

it('turns arcs into curves that stay in their box, and leaves room for text within', () => {
  const { paths, text } = shapeForm({ geom: 'flowChartConnector' }, box);
  const [, x = 0, y = 0] = paths[0]?.c[1]?.slice(4) ?? [];
  expect(paths[0]?.c).toHaveLength(6);
  expect([x, y].map(Math.round)).toEqual([110, 20]);
  expect(text.w / box.w).toBeCloseTo(Math.SQRT1_2);
  expect(shapeForm({ geom: 'hexagon' }, box).text).toMatchObject({ x: 35, w: 150 });
});

it('scales paths of its own, and knows which of them are filled', () => {
  const c = [[0, 0, 50], [3, 50, 0, 100, 50], [4]];
  const { paths } = shapeForm(
    {
      paths: [
        { w: 100, h: 50, st: 0, c },
        { w: 0, h: 0, fl: 0, c },
      ],
    },
    box,
  );
  expect(paths).toEqual([
    { c: [[0, 10, 120], [3, 110, 20, 210, 120], [4]], fill: true, stroke: false },
    { c: [[0, 10, 70], [3, 60, 20, 110, 70], [4]], fill: false, stroke: true },
  ]);
});
