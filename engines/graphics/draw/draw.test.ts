import { expect, it } from 'vitest';
import { readDvgScene } from '../scene/readScene.ts';
import { drawnText } from './drawn.ts';
import { drawShape } from './drawShape.ts';

const textOf = (shape: object, others: object[] = []) => {
  const shapes = [{ id: 'a', ...shape }, ...others];
  const read = readDvgScene(JSON.stringify({ shapes }));
  if (!read.ok) throw new Error(JSON.stringify(read.unreadable));
  const [first] = read.scene.shapes;
  if (!first) throw new Error('No shape');
  return drawnText(
    drawShape(first, {
      layout: ({ text }) => ({ lines: text.split('\n'), starts: [0, 7], state: 'plain' }),
      pathOf: (id) =>
        read.scene.shapes.find((shape) => shape.id === id && shape.kind === 'path') as never,
    }),
  );
};

const box = { kind: 'rect', x: 0, y: 0, w: 10, h: 20 };
const picture = { kind: 'image', x: 10, y: 10, w: 50, h: 40, href: 'data:image/png;base64,AA==' };
const path = { kind: 'path', d: 'M0 0L4 4', bbox: { x: 0, y: 0, w: 4, h: 4 } };
const text = { kind: 'text', x: 5, y: 30, text: 'Grüezi\nall', fontSize: 10 };

it.each<[string, object, string[]]>([
  [
    'half seen, turned, hidden',
    { ...box, opacity: 0.5, rotation: 90, hidden: true },
    ['opacity="0.5"', 'rotate(90 5 10)', 'display="none"'],
  ],
  ['with square corners', { ...box, opacity: 1 }, ['rx="0" ry="0"']],
  [
    'with a gradient',
    { ...box, gradient: { type: 'linear', stops: [{ offset: 0.5, color: 'red' }] } },
    ['fill="url(#grad-a)"', 'gradientTransform="rotate(90 0.5 0.5)"', 'offset="50%"'],
  ],
  [
    'with a line inside',
    { ...box, stroke: 'red', strokeWidth: 4, strokeAlign: 'inside' },
    ['clip-path="url(#sa-a)"', 'stroke-width="8"'],
  ],
  [
    'with a line outside',
    { ...box, fill: 'red', strokeWidth: 4, strokeAlign: 'outside' },
    ['mask="url(#sa-a)"', 'stroke="none" stroke-width="0"'],
  ],
  [
    'a resized path with the line that it had',
    { ...path, strokeWidth: 3, sx: 2, sy: 5, tx: 3 },
    ['d="M 3 0 L 11 20"', 'stroke-width="3"'],
  ],
  [
    'a resized path with arcs',
    { ...path, d: 'M0 0A2 2 0 0 1 4 4', strokeWidth: 3, sx: 2, sy: 2, tx: 3 },
    ['transform="translate(3 0) scale(2 2)"', 'A2 2', 'stroke-width="1.5"'],
  ],
  [
    'a table with a joined cell',
    {
      kind: 'table',
      x: 10,
      y: 20,
      cols: [100, 50],
      rows: [30, 40],
      fill: '#fff',
      cells: [[{ text: 'Sum', rows: 2, bg: 'red' }, { text: 'a' }], [{ text: 'under' }]],
    },
    [
      '<rect data-shape-id="a" pointer-events="all" x="10" y="20" width="150" height="70" fill="#fff"',
      '<rect x="10" y="20" width="100" height="70" fill="red"',
      '>Sum<',
      '<rect x="110" y="50" width="50" height="40" fill="none"',
    ],
  ],
  [
    'a cropped picture',
    { ...picture, crop: { x: 0.5, y: 0, w: 0.5, h: 1 } },
    ['x="-40" y="10" width="100" height="40"', 'clip-path="url(#crop-a)"'],
  ],
  [
    'a rubbed picture',
    { ...picture, erase: [{ pts: [{ x: 0.5, y: 0.5 }], w: 0.2 }] },
    ['<circle cx="35" cy="30" r="5" fill="black"/>', 'mask="url(#erase-a)"'],
  ],
  [
    'a text',
    { ...text, spans: [{ start: 4, end: 9, bold: true }] },
    [
      '>Grü<tspan font-weight="700">ezi</tspan></tspan><tspan x="5" dy="12"><tspan font-weight="700">a</tspan>ll<',
    ],
  ],
  [
    'struck and underlined letters',
    { ...text, spans: [{ start: 0, end: 2, underline: true, strike: true }] },
    ['<tspan text-decoration="underline line-through">Gr</tspan>'],
  ],
  [
    'an aligned text',
    { ...text, text: 'one \ntwo', wrapWidth: 90, align: 'right' },
    ['text-anchor="end"', '<tspan x="95" dy="0">one</tspan>'],
  ],
])('draws a shape %s', (_, shape, parts) => {
  const drawn = textOf(shape);
  for (const part of parts) expect(drawn).toContain(part);
});

it('lays a text along its path, and as any other when that is gone', () => {
  const path = { id: 'p', kind: 'path', d: 'M0 0L4 0', bbox: { x: 0, y: 0, w: 4, h: 0 }, ty: 7 };
  const along = textOf({ ...text, pathId: 'p', pathOffset: 0.25 }, [path]);
  expect(along).toContain('<path id="textpath-a" d="M 0 7 L 4 7"/>');
  expect(along).toContain('startOffset="25%">Grüezi all</textPath>');
  expect(textOf({ ...text, pathId: 'gone' })).not.toContain('textPath');
});

it('fetches nothing by what a file names', () => {
  const drawn = textOf({ ...picture, href: 'https://example.org/a.png', stroke: 'url(https://a)' });
  expect(drawn).not.toContain('https:');
  expect(textOf({ ...box, fill: 'URL(//example.org/a.svg#b)' })).toContain('fill="none"');
});

it('writes signs that would end an element or an attribute', () => {
  const drawn = textOf({ ...text, text: '<b>&\u0007', fill: '"/><script>' });
  expect(drawn).toContain('&lt;b&gt;&amp;<');
  expect(drawn).not.toContain('<script>');
});
