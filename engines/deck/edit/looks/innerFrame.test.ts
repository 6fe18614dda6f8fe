import { expect, it } from 'vitest';
import { onSlide, placeOf, spaceOf } from '../../read/place.ts';
import { partOf } from '../../read/names.ts';
import { innerFrame } from './innerFrame.ts';
import { newElement } from './newElement.ts';

const group = (attributes: string, inner: string) =>
  newElement(
    `<p:grpSp><p:grpSpPr><a:xfrm ${attributes}><a:off x="1000" y="2000"/><a:ext cx="6000" cy="3000"/>${inner}</a:xfrm></p:grpSpPr></p:grpSp>`,
  );
const INNER = '<a:chOff x="50" y="70"/><a:chExt cx="2000" cy="2000"/>';

it.each([
  ['', ''],
  ['', INNER],
  ['rot="2700000"', INNER],
  ['flipH="1"', INNER],
  ['flipV="1" rot="1234567"', INNER],
])(
  'finds the place in groups from which a shape is seen where it is: %s%s',
  (attributes, inner) => {
    const groups = [group('rot="-600000" flipH="1"', INNER), group(attributes, inner)];
    const space = groups.reduce(
      (outer, one) => spaceOf(partOf(partOf(one, 'grpSpPr'), 'xfrm'), outer),
      onSlide,
    );
    for (const rot of [0, 5_400_000, 12_000_000]) {
      const seen = { x: 5000, y: 3000, w: 700, h: 300, rot, fliph: true, flipv: false };
      expect(placeOf(space(innerFrame(groups, seen)))).toEqual(placeOf(seen));
    }
  },
);
