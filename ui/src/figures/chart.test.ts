import { expect, test } from 'vitest';
import {
  chartScale,
  current,
  gapsOf,
  lineOf,
  pointsOf,
  previous,
  runsOf,
  type PeriodStep,
} from './chart.ts';

const steps = (...values: (number | null)[]): PeriodStep[] =>
  values.map((value, index) => ({ label: String(index), value }));
const running = (value: number, before?: number): PeriodStep => ({
  label: 'today',
  value,
  before,
  state: 'running',
});

test.each([
  [
    [0, null],
    [0, 1, 2],
  ],
  [[1], [0, 1, 2]],
  [
    [7, 3],
    [0, 4, 8],
  ],
  [[9], [0, 5, 10]],
  [[250], [0, 200, 400]],
  [[1000], [0, 500, 1000]],
  [[1200], [0, 1000, 2000]],
])('the numbers %j have the levels %j', (values, levels) => {
  expect(chartScale(steps(...values))).toEqual(levels);
});

const linesOf = (...input: Parameters<typeof pointsOf>) => runsOf(pointsOf(...input)).map(lineOf);

test('a line ends at a step that is missing or still running', () => {
  expect(linesOf(steps(1, null, 2), current)).toEqual(['0.00,50.00', '100.00,0.00']);
  expect(linesOf([...steps(1), running(2), ...steps(2)], current)).toEqual([
    '0.00,50.00',
    '100.00,0.00',
  ]);
});

test('the period before has lines of its own, whatever the state of the step', () => {
  expect(linesOf([running(1, 4), running(1, 4)], previous)).toEqual(['0.00,0.00 100.00,0.00']);
});

test('a single step stands in the middle, a negative number on the ground', () => {
  expect(linesOf(steps(-3), current)).toEqual(['50.00,100.00']);
});

test('a gap lies between known numbers, never after the last one', () => {
  expect(gapsOf(pointsOf(steps(null, 1, null, null, 2, 3, null, null, null), current))).toEqual([
    { from: 12.5, to: 50 },
  ]);
});
