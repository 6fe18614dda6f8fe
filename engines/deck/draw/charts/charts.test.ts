import { expect, it } from 'vitest';
import type { SceneChart } from '../../scene.ts';
import { layOutChart } from './chartLayout.ts';
import type { ChartMark } from './chartMarks.ts';

const box = { x: 0, y: 0, w: 600, h: 400 };
const marksOf = (chart: Partial<SceneChart>, place = box) =>
  layOutChart(
    place,
    { kind: 'bar', cats: [], series: [], ...chart },
    1280,
    (text, size) => text.length * size * 0.5,
  );
const textsOf = (marks: ChartMark[]) =>
  marks.flatMap((mark) => (mark.is === 'text' ? mark.text : []));
const boxesOf = (marks: ChartMark[], colour: string) =>
  marks.filter((mark) => mark.is === 'box' && mark.colour === colour);

it('draws a bar for each value above 0, with its value', () => {
  const series = [
    { name: '', vals: [1, 2, 4], c: 'aa0000' },
    { name: '', vals: [3, 0, 1], c: '00aa00' },
  ];
  const marks = marksOf({ series, cats: ['One', 'Two', 'Three'] });
  const [red, green] = ['#aa0000', '#00aa00'].map((colour) => boxesOf(marks, colour));
  expect([red?.length, green?.length]).toEqual([3, 2]);
  const band = (600 - 2 * 24) / 3;
  expect(red?.[0]).toMatchObject({ w: expect.closeTo(0.9 * 0.35 * band) });
  expect(textsOf(marks)).toEqual(['1', '2', '4', '3', '1', 'One', 'Two', 'Three']);
  // Series without a name have no place in the legend; the box is that under the plot.
  expect(marks.filter(({ is }) => is === 'box')).toHaveLength(6);

  const lying = boxesOf(marksOf({ series, dir: 1 }), '#aa0000');
  expect(lying.map((mark) => (mark.is === 'box' ? Math.round(mark.w) : 0))).toEqual([98, 196, 393]);
});

it('draws what lies below 0 below a line, with its value', () => {
  const series = [{ name: '', vals: [4, -2], c: 'aa0000' }];
  const marks = marksOf({ series });
  const [gain, loss] = boxesOf(marks, '#aa0000').flatMap((mark) => (mark.is === 'box' ? mark : []));
  expect(loss?.y).toBeCloseTo((gain?.y ?? 0) + (gain?.h ?? 0));
  expect(gain?.h).toBeCloseTo(2 * (loss?.h ?? 0));
  expect(textsOf(marks)).toEqual(['4', '-2']);
  expect(textsOf(marksOf({ series, kind: 'line' }))).toEqual(['-2', '0', '2', '4']);
  const [right, left] = boxesOf(marksOf({ series, dir: 1 }), '#aa0000');
  expect(left).toMatchObject({ w: expect.closeTo(131, 0) });
  expect(right).toMatchObject({ w: expect.closeTo(262, 0) });
});

it.each([
  ['as high as their sum', 'sum', 1 / 2],
  ['in their shares of the whole height', 'share', 4],
] as const)('series that are stacked stand on one another, %s', (_, stack, ratio) => {
  const series = [
    { name: '', vals: [2, 1] },
    { name: '', vals: [6, 0] },
  ];
  const marks = marksOf({ series, stack });
  const bars = marks.flatMap((mark) => (mark.is === 'box' ? mark : []));
  const [lower, other, upper, baseline] = bars;
  expect(bars).toHaveLength(4);
  expect(upper).toMatchObject({ x: lower?.x, h: expect.closeTo(3 * (lower?.h ?? 0)) });
  expect((upper?.y ?? 0) + (upper?.h ?? 0)).toBeCloseTo(lower?.y ?? 0);
  expect((lower?.y ?? 0) + (lower?.h ?? 0)).toBeCloseTo(baseline?.y ?? 0);
  // The second category has a sum of 1.
  expect(other?.h).toBeCloseTo((lower?.h ?? 0) * ratio);
});

it('names the slices of a pie that are large enough, and all of them below it', () => {
  const chart: SceneChart = {
    kind: 'pie',
    series: [{ name: 'Parts', vals: [97, 3, -5] }],
    cats: ['Most', 'Few', 'None'],
  };
  const marks = marksOf(chart);
  expect(textsOf(marks)).toEqual(['Most', 'Few', 'None', '97%']);
  expect(textsOf(marksOf({ ...chart, legend: 0 }))).toEqual(['97%']);
  const slices = marks.filter(({ is }) => is === 'slice');
  expect(slices).toMatchObject([{ from: -Math.PI / 2 }, { to: expect.closeTo(1.5 * Math.PI) }]);
});

it('draws a dot for a line of one value, and only a legend where there is no room', () => {
  const series = [{ name: 'Rain', vals: [5] }];
  const marks = marksOf({ kind: 'line', series });
  const dot = marks.find(({ is }) => is === 'dot');
  expect(dot).toMatchObject({ x: expect.closeTo(1.4 * 24), radius: 5 });
  const low = marksOf({ kind: 'area', series, cats: ['a'] }, { ...box, h: 45 });
  expect(low.map(({ is }) => is)).toEqual(['box', 'text']);
});

it.each([
  ['numbers', { vals: [3, 87] }, {}, ['25', '50', '75']],
  ['small ones', { vals: [0.004, 0.0011] }, {}, ['0.002', '0.004']],
  ['shares', { vals: [0.1, 0.36] }, { percent: 1 }, ['10%', '20%', '30%']],
  ['parts of a whole', { vals: [4, 9] }, { stack: 'share' }, ['25%', '50%', '75%', '100%']],
] as const)('heights can be read: %s stand at faint lines', (_, { vals }, more, values) => {
  for (const kind of ['line', 'area'] as const) {
    const series = [{ name: '', vals: [...vals] }];
    const marks = marksOf({ kind, series, ...more });
    expect(textsOf(marks)).toEqual(values);
    // Those, and the baseline.
    expect(marks.filter(({ is }) => is === 'box')).toHaveLength(values.length + 1);
    for (const mark of marks) if (mark.is === 'text') expect(mark.y).toBeGreaterThan(12);
  }
});

it('has as many rows of names below a narrow chart as they need, and no more than there is room for', () => {
  const named = ['Any graduate education', 'Some college', 'High school', 'Less than that'];
  const legendOf = (names: readonly string[], h: number) =>
    marksOf(
      { series: names.map((name) => ({ name, vals: [1] })), kind: 'area' },
      { x: 0, y: 0, w: 200, h },
    ).flatMap((mark) => (mark.is === 'text' && mark.align === 'left' ? mark : []));
  const whole = legendOf(named, 300).filter(({ text }) => /[a-z]/.test(text));
  expect(whole.map(({ text }) => text)).toEqual(named);
  expect(new Set(whole.map(({ y }) => y)).size).toBeGreaterThan(1);
  const many = legendOf([...named, ...named, ...named], 60).filter(({ text }) =>
    /[A-Z]/.test(text),
  );
  expect(Math.min(...many.map(({ y }) => y))).toBeGreaterThan(30);
});

it('has points where they were measured, above round values', () => {
  const series = [{ name: '', vals: [1, 3, 2], xs: [40, 0, 10] }];
  const marks = marksOf({ kind: 'scatter', series });
  const dots = marks.flatMap((mark) => (mark.is === 'dot' ? mark : []));
  const [right = 0, left = 0, between = 0] = dots.map(({ x }) => x);
  expect((between - left) / (right - left)).toBeCloseTo(0.25);
  expect(marks.filter(({ is }) => is === 'line')).toEqual([]);
  const below = marks.filter((mark) => mark.is === 'text' && mark.align === 'center');
  expect(textsOf(below)).toEqual(['0', '10', '20', '30', '40']);
});

it('shortens names that are too long, and leaves out some of very many', () => {
  const cats = Array.from({ length: 100 }, (_, order) => `${order}`);
  const series = [
    {
      name: 'A name that is longer than the whole chart is wide, by far, by very far, and then some more',
      vals: cats.map(Number),
    },
  ];
  const texts = textsOf(marksOf({ series, cats }));
  expect(texts[0]).toMatch(/^A name that .*…$/);
  expect(texts.length).toBeLessThan(20);
  // No bar has room for its value.
  expect(texts.slice(1, 3)).toEqual(['50', '100']);
});
