import { expect, test } from 'vitest';
import { dashedFrame, polygon, type Point } from './draw.ts';
import { scalePath } from './scale.ts';

const triangle: Point[] = [
  [0, 0],
  [10, 0],
  [0, 10],
];

test('an outline turns clockwise however its points are listed, and a hole the other way', () => {
  for (const points of [triangle, triangle.toReversed()]) {
    expect(polygon(points)).toBe('M0 0L10 0L0 10Z');
    expect(polygon(points, true)).toBe('M0 10L10 0L0 0Z');
  }
});

test('an edge shorter than its dashes still has one at each end', () => {
  expect(dashedFrame([0, 0, 90, 300], 10, 64).slice(0, 4)).toEqual([
    'M0 0L64 0L64 10L0 10Z',
    'M0 290L64 290L64 300L0 300Z',
    'M26 0L90 0L90 10L26 10Z',
    'M26 290L90 290L90 300L26 300Z',
  ]);
});

test('scaling moves absolute commands only and leaves the flags of an arc alone', () => {
  expect(scalePath('M10 20h5a4 4 0 0 1 2 3Z', 2, 1, 1)).toBe('M21 41h10a8 8 0 0 1 4 6Z');
  expect(scalePath('M.5-1.25H3V4A2 3 0 1 0 7 9', 2, 10, 100)).toBe(
    'M11 97.5H16V108A4 6 0 1 0 24 118',
  );
});
