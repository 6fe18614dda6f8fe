import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { expect, it } from 'vitest';
import { fittedSize } from './fitCanvas.ts';
import { endsOf, pulled, type Handle, type ShapeFrame } from './handles.ts';
import { withCellSize } from './movedShapes.ts';
import { ShapeSelection } from './shapeSelection.ts';
import { snapLinesOf, snapped } from './snapping.ts';
import { cornersOf } from './turning.ts';
import { withPlaceWords } from './withPlaceWords.ts';

it.each([
  ['a room that nobody can measure', { width: 0, height: 0 }, 1, 1, [956, 478, 1]],
  ['a wide room, which the height fills', { width: 2000, height: 504 }, 1, 2, [1000, 500, 2]],
  ['nearly no zoom', { width: 964, height: 0 }, 0.01, 0.5, [80, 40, 1]],
  ['a very fine screen', { width: 964, height: 0 }, 2, 4, [1920, 960, 3]],
])('a canvas fits %s', (_, room, zoom, pixelRatio, expected) => {
  const { width, height, ratio } = fittedSize({ room, zoom, aspect: 0.5 }, pixelRatio);
  expect([width, height, ratio]).toEqual(expected);
});

it('places say what they wait for, and what lies over the slide says it alone', () => {
  const paras = [[{ t: '' }]];
  const shapes: SceneShape[] = [
    { id: 2, awaits: 'title', paras },
    { id: 3, paras: [[{ t: 'Why?' }]] },
    { id: 4, awaits: 'question', paras },
  ];
  const words = { title: 'Title', text: 'Text', picture: 'Picture' };
  const said = (told: Parameters<typeof withPlaceWords>[1]) =>
    withPlaceWords({ shapes }, told).shapes.map(({ paras }) => paras?.[0]?.[0]?.t);
  const covered = new Set(['3', '4']);
  expect(said({ words, written: undefined, covered })).toEqual(['Title', undefined, undefined]);
  expect(said({ words: undefined, written: 0, covered })).toEqual(['', undefined, undefined]);
});

const frame = (more: Partial<ShapeFrame> = {}) => ({
  x: 100,
  y: 100,
  w: 200,
  h: 100,
  rot: 0,
  ...more,
});
const size = (across: -1 | 0 | 1, down: -1 | 0 | 1): Handle => ({
  kind: 'size',
  sides: [across, down],
});
const pull = (by: [number, number], more = {}) => ({
  to: by,
  by,
  isStraight: false,
  least: 10,
  ...more,
});

it.each([
  ['its right edge', size(1, 0), pull([50, 80]), { w: 250 }],
  ['its upper left corner', size(-1, -1), pull([-50, -20]), { x: 50, y: 80, w: 250, h: 120 }],
  [
    'a corner in the same shares',
    size(1, 1),
    pull([200, 0], { isStraight: true }),
    { w: 400, h: 200 },
  ],
  ['an edge beyond the other one', size(-1, 0), pull([900, 0]), { x: 290, w: 10 }],
])('pulls %s', (_, handle, by, expected) => {
  expect(pulled(frame(), handle, by)).toEqual({ ...frame(), ...expected });
});

it('keeps the opposite corner of a turned shape where it is', () => {
  const from = frame({ rot: 30 * 60_000 });
  const [fixed] = cornersOf(from);
  const [kept] = cornersOf(pulled(from, size(1, 1), pull([37, 61])));
  expect(kept).toEqual(fixed?.map((place) => expect.closeTo(place)));
});

it('turns towards the pointer, and a line over its fixed end', () => {
  const turn = (x: number, y: number, isStraight = false) =>
    pulled(frame(), { kind: 'turn', isBelow: false }, pull([0, 0], { to: [x, y], isStraight }))
      .rot / 60_000;
  expect([turn(200, 0), turn(900, 152), turn(200, 900), turn(260, 100, true)]).toEqual([
    0, 90, 180, 45,
  ]);
  const line = pulled(frame(), { kind: 'end', end: 1 }, pull([0, 0], { to: [40, 20] }));
  expect(line).toEqual({ x: 40, y: 20, w: 60, h: 80, rot: 0, fliph: 1, flipv: 1 });
  expect(endsOf(line)).toEqual([
    [100, 100],
    [40, 20],
  ]);
});

it('meets the edges and middles of others', () => {
  const shapes: SceneShape[] = [
    { id: 1, x: 0, y: 0, w: 100, h: 100 },
    { id: 2, x: 300, y: 300, w: 100, h: 100 },
  ];
  const lines = snapLinesOf({ shapes }, [1000, 500], new Set([0]));
  const place = { x: 317, y: 120, w: 60, h: 60 };
  expect(snapped([place], lines, 5)).toEqual({ by: [3, 0], guides: { x: 350 } });
  expect(snapped([place], lines, 2)).toEqual({ by: [0, 0], guides: {} });
});

const shapes: SceneShape[] = [
  { id: 1, x: 0, y: 0, w: 100, h: 100 },
  { id: 2, x: 0, y: 0, w: 100, h: 100, groups: [9] },
  { id: 3, x: 200, y: 0, w: 100, h: 100, groups: [9] },
  { id: 4, x: 400, y: 0, w: 100, h: 0, geom: 'line' },
  { id: 5, x: 0, y: 0, w: 100, h: 100 },
];

const selectionOn = (hidden_ids: number[] = []) =>
  new ShapeSelection(() => ({
    view: [{ shapes, hidden_ids }, 1000, 500, 1],
    slide: 'a',
    ratio: 1,
  }));

it.each([
  ['a shape alone', [], 0, {}, [0]],
  ['a group as a whole', [], 2, {}, [1, 2]],
  ['one of a group with Alt', [], 2, { alt: true }, [2]],
  ['a group more with Shift', [0], 1, { shift: true }, [0, 1, 2]],
  ['a group less with Shift', [0, 1, 2], 1, { shift: true }, [0]],
  ['all that are about to move', [0, 3], 3, {}, [0, 3]],
])('a press chooses %s', (_, before, shape, keys, expected) => {
  const selection = selectionOn();
  selection.choose(before);
  selection.press(shape, { shift: false, alt: false, ...keys });
  expect(selection.all).toEqual(expected);
});

it('finds what lies under a point, the topmost first, and lines only nearby', () => {
  expect(selectionOn([5]).shapesAt(50, 50)).toEqual([1, 0]);
  expect([selectionOn().shapeAt(450, 5), selectionOn().shapeAt(450, 9)]).toEqual([3, undefined]);
});

it('follows its shapes when the slide has changed', () => {
  const selection = selectionOn();
  selection.choose([0, 3]);
  selection.follow(shapes, [{ ...shapes[3], id: 4, x: 1 }, { id: 7 }]);
  expect([selection.all, selection.selected]).toEqual([[0], 0]);
});

it('shows a column that grows, and moves those behind it', () => {
  const cell = (column: number, columns = 1) => ({ table: 1, row: 0, column, rows: 1, columns });
  const table: SceneShape[] = [
    { id: 0, x: 0, y: 0, w: 100, h: 50, cell: cell(0) },
    { id: 0, x: 100, y: 0, w: 100, h: 50, cell: cell(1) },
    { id: 0, x: 0, y: 50, w: 200, h: 50, cell: cell(0, 2) },
  ];
  const places = withCellSize(table, 0, { w: 130, h: 50 }).map(({ x, y, w, h }) => [x, y, w, h]);
  expect(places).toEqual([
    [0, 0, 130, 50],
    [130, 0, 100, 50],
    [0, 50, 230, 50],
  ]);
});
