import { expect, test } from 'vitest';
import { pickBetween } from './regionPick.ts';

const layer = { left: 100, top: 50 };

test.each([
  [
    { x: 5, y: 5 },
    { kind: 'point', point: { x: 15, y: 25 } },
  ],
  [
    { x: 6, y: 0 },
    { kind: 'zone', rect: { x: 10, y: 20, width: 6, height: 0 } },
  ],
  [
    { x: -8, y: 30 },
    { kind: 'zone', rect: { x: 2, y: 20, width: 8, height: 30 } },
  ],
])('a drag by %j picks %j', (by, picked) => {
  const start = { x: 110, y: 70 };
  expect(pickBetween(start, { x: start.x + by.x, y: start.y + by.y }, layer)).toEqual(picked);
});
