import { expect, it } from 'vitest';
import { placePicture } from '../pictures/placePicture.ts';
import { recolourPixels } from '../pictures/recolour.ts';
import { blend, colourText } from '../colours.ts';
import { gradientLine, radialGradient } from './gradients.ts';
import { lineEnds } from './lineEnds.ts';
import { dashesOf } from './outlines.ts';
import { squareSize } from './patterns.ts';
import { shadowOf } from './shadows.ts';

const box = { x: 0, y: 0, w: 200, h: 100 };

it('draws dashes in widths of their line', () => {
  expect([6, 11, -1, undefined].map((dash) => dashesOf(dash, 3))).toEqual([[], [], [], []]);
  expect(dashesOf(2, 3)).toEqual([3, 9]);
  expect(dashesOf(10, 0.4)).toEqual([1, 1]);
});

it('runs gradients through the whole box', () => {
  expect(gradientLine({ a: 180 * 60_000, s: [] }, { ...box, y: 50 }).map(Math.round)).toEqual([
    200, 100, 0, 100,
  ]);
  expect(radialGradient({ pt: true, s: [] }, { ...box, w: 100 }).press).toBe(1);
  const { middle, press, radius } = radialGradient({ pt: true, pc: [0, 0], s: [] }, box);
  expect([...middle, press]).toEqual([0, 0, 0.5]);
  expect(radius).toBeCloseTo(200 * Math.SQRT2);
});

it('shows patterns as one colour from afar, mixed as light is', () => {
  const pattern = { fg: [0, 0, 0], bits: '' } satisfies Parameters<typeof squareSize>[0];
  expect([640, 600].map((width) => squareSize(pattern, width))).toEqual([1, 0]);
  expect(blend([0, 0, 0], [255, 255, 255], 0.5)).toEqual([188, 188, 188]);
  expect(colourText([1, 2, 3], 25_000)).toBe('rgba(1,2,3,0.25)');
});

it('casts shadows in their direction, and lets a glow be seen on a small slide', () => {
  const c: [number, number, number] = [0, 0, 0];
  const { x, y } = shadowOf({ t: 'sh', c, dist: 100, dir: 90 * 60_000 }, 0.1);
  expect([x, y].map(Math.round)).toEqual([0, 10]);
  expect(shadowOf({ t: 'gl', c, rad: 10 }, 0.1).blur).toBe(6);
});

it('ends a line before the tip of its arrow', () => {
  const c = [
    [0, 0, 0],
    [1, 100, 0],
  ];
  const line = { c, fill: false, stroke: true };
  const ended = lineEnds(line, [undefined, 'triangle'], 10);
  expect(ended?.c).toEqual([
    [0, 0, 0],
    [1, 91, 0],
  ]);
  expect([ended?.start, ended?.end]).toMatchObject([
    { x: 0, angle: Math.PI },
    { x: 100, angle: 0 },
  ]);
  expect(lineEnds({ ...line, c: [...c, [4]] }, ['oval', 'oval'], 10)).toBeUndefined();
});

it.each([
  ['gray', [{ k: 'gray' as const }], [76, 76, 76, 255]],
  [
    'two colours',
    [
      {
        k: 'duo' as const,
        c: [
          [0, 0, 0],
          [100, 200, 0],
        ] as [[0, 0, 0], [100, 200, 0]],
      },
    ],
    [30, 60, 0, 255],
  ],
  ['black and white', [{ k: 'bi' as const, t: 29_900 }], [255, 255, 255, 255]],
  [
    'one colour gone',
    [{ k: 'chg' as const, from: [255, 0, 0] as [255, 0, 0], to: [0, 0, 9] as [0, 0, 9], ta: 0 }],
    [0, 0, 9, 0],
  ],
  [
    'one after the other',
    [{ k: 'gray' as const }, { k: 'bi' as const, t: 50_000 }],
    [0, 0, 0, 255],
  ],
])('recolours a picture: %s', (_, changes, expected) => {
  const pixels = Uint8ClampedArray.of(255, 0, 0, 255);
  recolourPixels(pixels, changes);
  expect([...pixels]).toEqual(expected);
});

it.each([
  ['cover', { fit: 'cover' }, [50, 0, 200, 100], [0, 0, 200, 100]],
  ['contain', { fit: 'contain' }, [0, 0, 300, 100], [0, 17, 200, 67]],
  ['stretched', {}, [0, 0, 300, 100], [0, 0, 200, 100]],
  ['cropped', { crop: { l: 50_000, t: 0, r: 0, b: 0 } }, [150, 0, 150, 100], [0, 0, 200, 100]],
  [
    'room around it',
    { crop: { l: -100_000, t: 0, r: 0, b: 0 } },
    [0, 0, 300, 100],
    [100, 0, 100, 100],
  ],
] as const)('places a picture: %s', (_, placing, from, to) => {
  const placed = placePicture({ width: 300, height: 100 }, box, placing);
  expect(
    [placed?.from, placed?.to].map((place) => Object.values(place ?? {}).map(Math.round)),
  ).toEqual([from, to]);
});
