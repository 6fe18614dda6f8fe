import type { SceneRun, SceneShape, SlideScene } from '../../scene.ts';

/** A slide of 13.33 by 7.5 inches. */
export const SLIDE = { cx: 12_192_000, cy: 6_858_000 };
const INCH = 914_400;

export const place = (x: number, y: number, w: number, h: number) => ({
  x: x * INCH,
  y: y * INCH,
  w: w * INCH,
  h: h * INCH,
});

const run = (t: string, more: Partial<SceneRun> = {}): SceneRun => ({
  t,
  sz: 1800,
  c: '24292f',
  f: 'Arial',
  lang: 'en',
  ...more,
});

const BLUE = [47, 93, 138] as const;
const line = { c: [36, 41, 47], w: 12_700 } satisfies SceneShape['line'];

/** A title, a list with its levels, numbers, text that is turned, and a table of two cells. */
export const TEXT_SLIDE: SlideScene = {
  bg: [250, 249, 246],
  backdrop: [{ id: 90, ...place(0, 7.2, 13.34, 0.3), fill: [...BLUE], geom: 'rect' }],
  shapes: [
    {
      id: 2,
      ...place(0.7, 0.4, 12, 1.1),
      anchor: 'middle',
      paras: [
        [run('How water ', { sz: 4000, b: 1 }), run('travels', { sz: 4000, b: 1, c: 'b3541e' })],
      ],
    },
    {
      id: 3,
      ...place(0.7, 1.7, 6, 3.4),
      paras: [
        [run('It rises from the sea when the sun warms it, and nobody sees it go', { sz: 2400 })],
        [run('as vapour, which is lighter than air', { sz: 2000 })],
        [run('It falls as rain', { sz: 2400 })],
        [run('First', { sz: 2000 })],
        [run('Second, which takes more than one line of the room it has here', { sz: 2000 })],
      ],
      ml: [342_900, 742_950, 342_900, 457_200, 457_200],
      ind: [-342_900, -285_750, -342_900, -457_200, -457_200],
      bul: ['•', '–', '•', '1.', '2.'],
      bulc: ['b3541e', '', 'b3541e', '', ''],
      lk: [1, 1, 1, 2, 2],
      spb: [600, 300, 600, 600, 300],
    },
    {
      id: 4,
      ...place(8, 2.2, 4, 1.4),
      rot: 20 * 60_000,
      geom: 'roundRect',
      fill: [255, 236, 179],
      line,
      anchor: 'middle',
      paras: [[run('A turned list keeps')], [run('its bullets')]],
      ml: [285_750, 285_750],
      ind: [-285_750, -285_750],
      bul: ['•', '✓'],
    },
    {
      id: 5,
      ...place(12.2, 1.4, 0.8, 3),
      vert: 270,
      fill: [...BLUE],
      anchor: 'middle',
      pa: [1],
      paras: [[run('On end', { c: 'ffffff' })]],
    },
    {
      id: 6,
      ...place(7.2, 4.4, 4.5, 0.8),
      paras: [
        [
          run('Shadow', {
            sz: 3200,
            b: 1,
            fx: [{ t: 'sh', c: [0, 0, 0], a: 50_000, blur: 40_000, dist: 50_000, dir: 2_700_000 }],
          }),
          run(' H', { sz: 3200 }),
          run('2', { sz: 3200, base: -25_000 }),
          run('O', { sz: 3200 }),
        ],
      ],
    },
    ...['Rain', '812 mm'].map((text, column): SceneShape => ({
      id: 0,
      geom: 'rect',
      ...place(0.8 + 2.5 * column, 5.6, 2.5, 0.6),
      cell: { table: 7, row: 0, column, rows: 1, columns: 1, edges: { b: line, t: line } },
      anchor: 'middle',
      pa: [column === 1 ? 2 : 0],
      paras: [[run(text)]],
    })),
    {
      id: 8,
      ...place(6.3, 5.5, 6, 1.3),
      fill: [236, 240, 244],
      pa: [3],
      ind: [457_200],
      paras: [
        [
          run(
            'A paragraph whose first line stands further in, and whose words are spread so that both of its edges are straight, as in a book.',
          ),
        ],
      ],
    },
  ],
};

const FORMS =
  'ellipse triangle diamond hexagon star5 heart cloud rightArrow chevron can cube wedgeRoundRectCallout curvedDownArrow curvedUpArrow curvedLeftArrow curvedRightArrow smileyFace gear6 donut blockArc flowChartConnector leftBrace ribbon2 plus'.split(
    ' ',
  );

/** Forms in their order, with fills of every kind, lines with their ends, and a picture. */
export const FORMS_SLIDE: SlideScene = {
  bggrad: {
    a: 5_400_000,
    s: [
      [0, 255, 255, 255],
      [100_000, 226, 234, 241],
    ],
  },
  shapes: [
    ...FORMS.map((geom, order): SceneShape => ({
      id: 10 + order,
      geom,
      ...place(0.4 + (order % 8) * 1.6, 0.3 + Math.floor(order / 8) * 1.5, 1.3, 1),
      ...[
        { fill: [...BLUE] } satisfies Partial<SceneShape>,
        {
          grad: {
            a: 2_700_000,
            s: [
              [0, 255, 209, 128],
              [100_000, 179, 84, 30],
            ],
          },
        } satisfies Partial<SceneShape>,
        {
          grad: {
            pt: true,
            s: [
              [0, 255, 255, 255],
              [100_000, 47, 93, 138],
            ],
          },
        } satisfies Partial<SceneShape>,
        {
          pat: { fg: [...BLUE], bg: [255, 255, 255], bits: '8040201008040201' },
        } satisfies Partial<SceneShape>,
      ][order % 4],
      line,
      ...(order === 0 && {
        fx: [{ t: 'sh', c: [0, 0, 0], a: 40_000, blur: 60_000, dist: 60_000, dir: 2_700_000 }],
      }),
    })),
    {
      id: 50,
      geom: 'line',
      ...place(0.5, 5, 2.5, 1),
      line: { ...line, w: 38_100, head: 'oval', tail: 'triangle' },
    },
    {
      id: 51,
      geom: 'bentConnector3',
      ...place(3.5, 5, 2, 1),
      flipv: 1,
      line: { ...line, dash: 0, w: 25_400, head: 'diamond', tail: 'stealth' },
    },
    { id: 52, geom: 'ellipse', ...place(6, 4.8, 2, 1.4), img: 'photo', fit: 'cover', line },
    {
      id: 53,
      geom: 'rect',
      ...place(8.3, 4.8, 2, 1.4),
      img: 'photo',
      recolour: [
        {
          k: 'duo',
          c: [
            [60, 20, 0],
            [255, 240, 220],
          ],
        },
      ],
      media: { kind: 'video', file: 'film.mp4' },
    },
    { id: 54, ...place(10.6, 4.8, 2.2, 1.4), unsupported: 'Worksheet' },
    {
      id: 55,
      geom: 'rect',
      ...place(0.5, 6.3, 5, 0.8),
      tilefill: { img: 'photo', sx: 30_000, sy: 30_000 },
      fliph: 1,
    },
    {
      id: 56,
      ...place(6, 6.4, 2, 0.7),
      paths: [{ w: 100, h: 100, c: [[0, 0, 100], [2, 20, 0, 80, 0, 100, 100], [4]] }],
      fill: [179, 84, 30],
      fa: 60_000,
    },
  ],
};

const cats = ['Spring', 'Summer', 'Autumn', 'Winter in the mountains'];
const series = [
  { name: 'Rain', vals: [210, 140, 260, 120] },
  { name: 'Snow', vals: [20, -5, 30, 240], c: 'b3541e' },
];

export const CHARTS_SLIDE: SlideScene = {
  shapes: [
    {
      id: 2,
      ...place(0.3, 0.3, 4.2, 3.3),
      chart: { kind: 'bar', series, cats, title: 'Water in mm' },
    },
    { id: 3, ...place(4.6, 0.3, 4.2, 3.3), chart: { kind: 'bar', dir: 1, series, cats } },
    { id: 4, ...place(8.9, 0.3, 4.2, 3.3), chart: { kind: 'line', series, cats } },
    { id: 5, ...place(0.3, 3.9, 4.2, 3.3), chart: { kind: 'area', series, cats } },
    { id: 6, ...place(4.6, 3.9, 4.2, 3.3), chart: { kind: 'pie', series, cats } },
    { id: 7, ...place(8.9, 3.9, 4.2, 3.3), chart: { kind: 'doughnut', series, cats } },
  ],
};
