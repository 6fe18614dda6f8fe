/*
 * Checks the arithmetic of `placeOf` on plain numbers, without a page. Each case gives an anchor,
 * a panel size and a viewport, and expects distances from the edges of the viewport, so `right`
 * and `bottom` count from the far side. Which edges are named matters as much as the numbers.
 */
import { expect, test } from 'vitest';
import { placeOf, pointAnchor } from './placePanel.ts';

const phone = { width: 320, height: 480 };
const desk = { width: 1000, height: 800 };
const panel = { width: 200, height: 300 };
const unknown = { width: 0, height: 0 };

/** A trigger of 40 by 40 pixels. */
const at = (left: number, top: number) => ({
  top,
  right: left + 40,
  bottom: top + 40,
  left,
  width: 40,
});

// Pinned to the foot: below would start at 260 + 6 = 266 and end at 566, past 480 - 8 = 472, and
// above needs as much, so the top is held at 480 - 8 - 300 = 172. On the other side: 946 + 200
// passes 992, so the right edge stands at 1000 - 900 + 6 = 106.
test.each([
  ['below, lefts in line', at(100, 100), panel, desk, 'below', 'left', { top: 146, left: 100 }],
  ['below, rights in line', at(400, 100), panel, desk, 'below', 'right', { top: 146, right: 560 }],
  ['above when asked', at(100, 400), panel, desk, 'above', 'left', { bottom: 406, left: 100 }],
  [
    'above for want of room',
    at(100, 680),
    panel,
    desk,
    'below',
    'left',
    { bottom: 126, left: 100 },
  ],
  ['below for want of room', at(100, 100), panel, desk, 'above', 'left', { top: 146, left: 100 }],
  ['pinned to the foot', at(50, 220), panel, phone, 'below', 'left', { top: 172, left: 50 }],
  ['of an unknown size', at(100, 780), unknown, desk, 'below', 'right', { top: 826, right: 860 }],
  ['held at the left', at(60, 20), panel, phone, 'below', 'right', { top: 66, left: 8 }],
  ['held at the right', at(270, 20), panel, phone, 'below', 'left', { top: 66, left: 112 }],
  ['at a point', pointAnchor(300, 200), panel, desk, 'below', 'left', { top: 206, left: 300 }],
  ['beside', at(100, 100), panel, desk, 'right', 'left', { left: 146, top: 100 }],
  ['on the other side', at(900, 700), panel, desk, 'right', 'left', { right: 106, bottom: 60 }],
  ['beside, no room', at(140, 220), panel, phone, 'right', 'left', { right: 112, top: 172 }],
] as const)('a panel stands %s', (_, anchor, size, viewport, side, align, place) => {
  expect(placeOf(anchor, size, viewport, side, align)).toEqual(place);
});

// Room less panel is negative here, 320 - 8 - 400 = -88 across, and the least distance of 8 wins
// over it.
test('a panel larger than the screen starts at its corner', () => {
  const huge = { width: 400, height: 600 };
  const place = placeOf(at(100, 200), huge, phone, 'below', 'left');
  expect(place).toEqual({ top: 8, left: 8 });
});
