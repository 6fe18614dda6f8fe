/*
 * Checks the arithmetic of fitting and zooming on plain numbers, without a browser.
 */
import { expect, test } from 'vitest';
import { fitted, zoomed } from './view.ts';

const stage = { width: 800, height: 600 };

test.each([
  [{ width: 4000, height: 3000 }, 0.2],
  [{ width: 100, height: 100 }, 1],
  [{ width: 90_000, height: 10 }, 0.1],
  [{ width: 0, height: 50 }, 1],
  [undefined, 1],
])('a picture of %j fits at %d', (picture, scale) => {
  expect(fitted(stage, picture)).toEqual({ scale, x: 0, y: 0 });
});

test('what lies under the pointer stays there', () => {
  const view = { scale: 0.5, x: 30, y: -20 };
  const point = { x: 100, y: 40 };
  const under = ({ scale, x, y }: typeof view) => [(point.x - x) / scale, (point.y - y) / scale];
  // The scale grows threefold, so x becomes 100 - 70 * 3 = -110; before and after, the point lies
  // 140 from the picture's middle.
  const closer = zoomed(view, 3, point);
  expect(closer.scale).toBe(1.5);
  expect(under(closer)).toEqual(under(view));
});

test('zooming ends at eight times', () => {
  // 7 * 1.25 = 8.75 is cut to 8; a further step changes nothing and returns the same object.
  const closest = zoomed({ scale: 7, x: 0, y: 0 }, 1.25);
  expect(closest.scale).toBe(8);
  expect(zoomed(closest, 1.25)).toBe(closest);
});
