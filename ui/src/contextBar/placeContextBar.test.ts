import { expect, test } from 'vitest';
import { placeContextBar, type Rect } from './placeContextBar.ts';

const rect = (x: number, y: number, w: number, h: number): Rect => ({ x, y, w, h });
const bounds = rect(0, 0, 400, 300);
const size = { w: 200, h: 40 };

test.each([
  ['above', rect(150, 100, 100, 50), [], { x: 100, y: 52, side: 'above' }],
  ['below, near the top', rect(0, 47, 20, 50), [], { x: 8, y: 105, side: 'below' }],
  [
    'below an obstacle',
    rect(380, 100, 20, 50),
    [rect(300, 0, 9, 60)],
    { x: 192, y: 158, side: 'below' },
  ],
  [
    'above the nearer one of two obstacles',
    rect(150, 150, 100, 50),
    [rect(100, 110, 9, 9), rect(100, 220, 9, 20)],
    { x: 100, y: 62, side: 'above' },
  ],
  [
    'over an obstacle before the anchor, where it hides least',
    rect(150, 10, 100, 50),
    [rect(0, 70, 400, 150), rect(0, 230, 50, 70)],
    { x: 100, y: 228, side: 'below' },
  ],
  [
    'over an anchor that fills everything',
    rect(0, 0, 400, 300),
    [],
    { x: 100, y: 8, side: 'pinned' },
  ],
])('a bar stands %s', (_, anchor, obstacles, place) => {
  expect(placeContextBar(anchor, bounds, size, obstacles)).toEqual(place);
});

test('only what is seen counts, and a bar that is too wide begins at the edge', () => {
  const viewport = rect(50, 60, 150, 200);
  expect(placeContextBar(rect(100, 100, 20, 20), bounds, size, [], viewport)).toEqual({
    x: 58,
    y: 128,
    side: 'below',
  });
});
