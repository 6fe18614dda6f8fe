import { expect, it } from 'vitest';
import { corporate } from '../../../themes/themes.ts';
import { readGradient } from './gradients.ts';
import { readInk } from './inks.ts';
import { propertiesOf } from './paints.ts';

const properties = propertiesOf({ colors: { ...corporate.colors, primary: '#0000ff' } });

it.each([
  ['#F00', [255, 0, 0, 1]],
  ['#ff000080', [255, 0, 0, 0.5]],
  ['rgba(1, 2, 3, 0.4)', [1, 2, 3, 0.4]],
  ['rgb(10% 20% 30% / 40%)', [26, 51, 77, 0.4]],
  ['hsl(120, 100%, 25%)', [0, 128, 0, 1]],
  ['CornflowerBlue', [100, 149, 237, 1]],
  ['transparent', [0, 0, 0, 0]],
  ['var(--dv-old-primary)', [0, 0, 255, 1]],
  ['var(--dvi-accent)', [0, 0, 255, 1]],
  ['var(--nobody, var(--dv-primary, red))', [0, 0, 255, 1]],
  ['color-mix(in srgb, var(--dv-old-primary) 25%, white)', [191, 191, 255, 1]],
  ['color-mix(in srgb, red, transparent)', [255, 0, 0, 0.5]],
  ['url(https://a.example)', undefined],
  ['bluish', undefined],
  ['var(--dv-nothing)', undefined],
])('reads the colour %s', (written, wanted) => {
  const ink = readInk(written, properties);
  expect(ink && [...ink.c, Math.round(ink.a * 100) / 100]).toEqual(wanted);
});

it.each([
  ['linear-gradient(red, blue)', { pos: [0, 100], turn: 90 }],
  ['linear-gradient(135deg, red 0%, lime, blue 80%, white)', { pos: [0, 40, 80, 100], turn: 45 }],
  ['linear-gradient(to left, rgba(0, 0, 0, 0.5), #fff)', { pos: [0, 100], turn: 180 }],
  ['linear-gradient(to bottom right, red, blue)', { pos: [0, 100], turn: 63.4 }],
  ['radial-gradient(circle at 25% 75%, red, blue)', { pos: [0, 100], middle: ['25000', '75000'] }],
  ['conic-gradient(red, blue)', undefined],
  ['linear-gradient(red)', undefined],
])('reads %s', (written, wanted) => {
  const xml = readGradient(written, { w: 200, h: 100 }, properties);
  const turn = /ang="(\d+)"/.exec(xml ?? '')?.[1];
  const middle = /l="(\d+)" t="(\d+)"/.exec(xml ?? '')?.slice(1);
  expect(
    xml && {
      pos: Array.from(xml.matchAll(/pos="(\d+)"/g), ([, pos]) => Number(pos) / 1000),
      ...(turn !== undefined && { turn: Math.round(Number(turn) / 6000) / 10 }),
      ...(middle && { middle }),
    },
  ).toEqual(wanted);
});
