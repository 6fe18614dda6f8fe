import { describe, expect, it } from 'vitest';
import {
  nearestOnPath,
  splitSegment,
  toggleAnchorSmooth,
  withoutClosingAnchors,
} from './editPath.ts';
import { flattenSubpath, segmentPoint, subpathBounds } from './path.ts';
import { parsePathData, writePathData } from './pathData.ts';

describe('path data', () => {
  it.each([
    ['M10 10', 'M 10 10'],
    ['m5,5 10 0', 'M 5 5 L 15 5'],
    ['M0 0L10 0 10 10Z', 'M 0 0 L 10 0 L 10 10 L 0 0 Z'],
    ['M0 0H10ZV10', 'M 0 0 L 10 0 L 0 0 Z M 0 0 L 0 10'],
    ['M0 0Q10 0 20 0', 'M 0 0 C 6.667 0 13.333 0 20 0'],
    [
      'M0 0Q10 10 20 0T40 0',
      'M 0 0 C 6.667 6.667 13.333 6.667 20 0 C 26.667 -6.667 33.333 -6.667 40 0',
    ],
    ['M0 0C0 5 5 10 10 10S20 5 20 0', 'M 0 0 C 0 5 5 10 10 10 C 15 10 20 5 20 0'],
    ['M0 0A5 5 0 0110 0', 'M 0 0 L 10 0'],
    ['M.5.5-1-1e1', 'M 0.5 0.5 L -1 -10'],
    ['M0 0Z5 5L1 1', 'M 0 0 Z M 0 0 L 1 1'],
    ['M0 0L5 5 7', 'M 0 0 L 5 5'],
    ['M0 0 X 3 4 L1 1', 'M 0 0 L 1 1'],
    ['', ''],
  ])('reads %s', (data, written) => {
    expect(writePathData(parsePathData(data))).toBe(written);
    // However often it is edited.
    expect(writePathData(withoutClosingAnchors(parsePathData(written)))).toBe(written);
  });
});

it('follows a closed path back to its beginning', () => {
  const [square = { anchors: [], closed: false }] = parsePathData('M0 0H10V10H0Z');
  expect(flattenSubpath(square)).toEqual([
    [0, 0],
    [10, 0],
    [10, 10],
    [0, 10],
    [0, 0],
  ]);
});

it('takes the box of a curve from where it goes, not from its handles', () => {
  expect(subpathBounds(parsePathData('M0 0C0 10 10 10 10 0'))).toEqual({
    x: 0,
    y: 0,
    w: 10,
    h: 7.5,
  });
});

it('finds the nearest point, and puts an anchor there without changing the curve', () => {
  const curve = parsePathData('M0 0C0 10 10 10 10 0Z');
  const hit = nearestOnPath(curve, { x: 3, y: 20 });
  expect(hit).toMatchObject({ si: 0, seg: 0 });
  if (!hit) return;
  const split = splitSegment(curve, hit.si, hit.seg, hit.t);
  const [path] = split;
  const [before] = curve;
  const [first, added, last] = path?.anchors ?? [];
  const [start, end] = before?.anchors ?? [];
  if (!first || !added || !last || !start || !end) throw new Error('An anchor is missing.');
  expect(added).toMatchObject({ x: expect.closeTo(hit.point.x), y: expect.closeTo(hit.point.y) });
  const half = segmentPoint(first, added, 0.5);
  const same = segmentPoint(start, end, hit.t / 2);
  expect(half.x).toBeCloseTo(same.x);
  expect(half.y).toBeCloseTo(same.y);
  expect(nearestOnPath(parsePathData('M1 1M2 2'), { x: 0, y: 0 })).toBeNull();
  // The segment that closes a path has its new anchor at the end.
  expect(writePathData(splitSegment(parsePathData('M0 0L10 0L10 10Z'), 0, 2, 0.5))).toBe(
    'M 0 0 L 10 0 L 10 10 L 5 5 L 0 0 Z',
  );
});

it('makes an anchor smooth and sharp again', () => {
  const corner = parsePathData('M0 0L30 30L60 0');
  const smooth = toggleAnchorSmooth(corner, 0, 1);
  expect(writePathData(smooth)).toBe('M 0 0 C 0 0 15.858 30 30 30 C 44.142 30 60 0 60 0');
  expect(toggleAnchorSmooth(smooth, 0, 1)).toEqual(corner);
});
