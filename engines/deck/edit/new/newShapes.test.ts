import { expect, it } from 'vitest';
import type { SceneShape } from '../../scene.ts';
import { changedSlide } from '../looks/samples/changedSlide.ts';
import {
  newChartFrame,
  newForm,
  newGroup,
  newMedia,
  newPicture,
  newTable,
  newTextBox,
  USUAL_TABLE_STYLE,
} from './newShapes.ts';

const place = { x: 10, y: 20, w: 300, h: 200 };
const shape = { id: 7, name: 'A "thing" & more', place };
const FILL = '<a:solidFill><a:schemeClr val="phClr"/></a:solidFill>';
const around = {
  styles: `<a:fmtScheme><a:fillStyleLst>${FILL}</a:fillStyleLst><a:lnStyleLst><a:ln w="1">${FILL}</a:ln><a:ln w="2">${FILL}</a:ln></a:lnStyleLst></a:fmtScheme>`,
  links: { one: ['image', 'one.png'], film: ['video', 'film.mp4'] } as const,
  files: { 'one.png': 'png', 'film.mp4': 'film' },
};

const cases: [string, Partial<SceneShape>][] = [
  [newTextBox(shape), { paras: [[expect.objectContaining({ t: '' })]] }],
  [
    newForm({ ...shape, form: 'ellipse', fill: '' }),
    { geom: 'ellipse', fill: [0x4f, 0x81, 0xbd], pa: [1] },
  ],
  // Letters can be read on it.
  [
    newForm({ ...shape, form: 'rect', fill: 'ffff00' }),
    { fill: [255, 255, 0], paras: [[expect.objectContaining({ c: '000000' })]] },
  ],
  [
    newForm({ ...shape, form: 'line', fill: 'ff0000' }),
    { geom: 'line', line: { c: [255, 0, 0], w: 2 } },
  ],
  [
    newForm({ ...shape, form: 'straightConnector1', fill: '' }),
    { line: expect.objectContaining({ tail: 'triangle' }) },
  ],
  [newPicture({ ...shape, picture: 'one', alt: 'A <wave>' }), { img: 'one.png', alt: 'A <wave>' }],
  [
    newMedia({ ...shape, kind: 'video', link: 'film', embed: 'film' }),
    { media: { kind: 'video', file: 'film.mp4' } },
  ],
  [
    newMedia({ ...shape, kind: 'audio', link: 'film', embed: 'film', poster: 'one' }),
    { img: 'one.png' },
  ],
  [newChartFrame({ ...shape, chart: 'none' }), { unsupported: shape.name }],
];
it.each(cases)('%s', (xml, expected) => {
  const [read] = changedSlide(xml, () => {}, around).scene.shapes;
  expect(read).toMatchObject({ id: 7, name: shape.name, ...place, ...expected });
});

it('makes a table whose cells fill its place', () => {
  const xml = newTable({ ...shape, rows: 2, columns: 3, style: USUAL_TABLE_STYLE });
  const { shapes } = changedSlide(xml, () => {}).scene;
  expect(shapes).toHaveLength(6);
  expect(shapes.at(-1)).toMatchObject({ x: 210, w: 100, cell: { table: 7, row: 1, column: 2 } });
});

it('makes a group in which shapes stay where they were', () => {
  const xml = newGroup(shape).replace('</p:grpSp>', `${newTextBox({ ...shape, id: 8 })}$&`);
  const [read] = changedSlide(xml, () => {}).scene.shapes;
  expect(read).toMatchObject({ ...place, groups: [7] });
});
